/*
 * Checks how the text of a script is prepared before Lua runs it: names such as Item.Key_Ring
 * become ids, calls of Effects become calls of __effects, and escapes become characters. The first
 * test loads a play with extra items and people whose names overlap, and compares each prepared
 * name with the id that the play or a dictionary gives. The second test works on text alone and
 * needs no play.
 */
#include "case/model/current_case.h"
#include "case/talk/small_talks.h"
#include "case/talk/topic_talks.h"
#include "script/preparation.h"
#include "sleuths/model/attribute.h"
#include "sleuths/model/sleuth_instance.h"
#include "tests/script/scripts.h"
#include "tests/support/play.h"

using LuaScriptUtility::prepScript;

TEST(Names, EachPrefixFindsTheNamesOfItsKind) {
    // Key is the beginning of Key Ring, so a replacement that stopped at the shorter name would
    // turn Item.Key_Ring into the id of Key followed by _Ring.
    Play play({.additions = {{"finds.lua", R"lua(
        item "Key" {}
        item "Key Ring" {}
        item "Bob's Key" {}
        person "Mayor" { name = "The Lord Mayor" }
        person "Impostor" { name = "Mayor" }
    )lua"}}});
    const auto& sleuth = *Global::sleuthToPlayAs;
    auto talk = SmallTalks::SmallTalkDictionary.all().at(0);
    auto reply = TopicTalks::topicTalksDict.all().at(0);
    const std::pair<Text, Text> cases[] = {
        {"Location.Anchor_Inn", play.id("Anchor Inn")},
        {"People.Edgar_Voss", play.id("Edgar Voss")},
        {"People.The_Lord_Mayor", play.id("Mayor")},
        {"People.Mayor", play.id("Impostor")}, // a visible name wins over another person's internal name
        {"Relation.The_Debt", play.id("The Debt")},
        {"Clue.Cut_Rope", play.id("Cut Rope")},
        {"Note.Find_the_Bell", play.id("Find the Bell")},
        {"Question.The_Way, Question.The Way", play.id("The Way") + ", " + play.id("The Way")},
        {"Event.The_Theft", play.id("The Theft")},
        {"Door.Cellar_Door", play.id("Cellar Door")},
        {"Neighbourhood.Chapel_Hill", play.id("Chapel Hill")},
        {"Room.Bob's_Den", "null"},
        {"Hovers.Desk", play.id("Desk")},
        {"Item.Money, Topic.Money", play.id("Money") + ", " + play.id("Money")},
        {"Item.Key, Item.Key_Ring, Item.Key_Ring",
         play.id("Key") + ", " + play.id("Key Ring") + ", " + play.id("Key Ring")},
        {"Item.Bob's_Key", play.id("Bob's Key")},
        {"Introduction.Late", play.id("Late")},
        {"Introduction.No'ne", "null"},
        {"Solution.On_the_Track", play.id("On the Track")},
        {"Profession." + sleuth.professionName, sleuth.professionId},
        {"Attribute.Charm", Attribute::getAttributeByInternalName("Charm")->attributeID},
        {"Gender." + sleuth.genderName, sleuth.genderId},
        {"Flag.Cellar_Open", play.id("Cellar Open")},
        {"SmallTalk." + talk->scriptName, talk->smallTalkID},
        {"TopicTalk." + reply->scriptName, reply->topicTalkID},
        {"Chapter.The_Search", play.id("The Search")},
        {"Media.Chapel_Tune", play.id("Chapel Tune")},
        {"ActionSequence.Along_the_Quay", play.id("Along the Quay")},
        {"Map.Harbour", play.id("Harbour")},
        {"Theme.Night", play.id("Night", "theme")},
        {"Emotion.Joy", play.id("Joy")},
        {"Avatar.Jo_Finch", sleuth.sleuthId},
        {"Avatar.No'body", ""},
        {"Look.Item#Lantern#dark", "Look.Item#Lantern#dark"},
    };
    for (const auto& [written, id] : cases)
        EXPECT_EQ(prepScript("f(" + written + ")"), "f(" + id + ")") << written;

    // Key exists, yet the third script is refused, because a name directly followed by |ret; isn't
    // recognised. The second script shows that names are looked up even in Lua comments.
    for (const char* refused :
         {"f(Item.Nothing)", "-- see the Map.", "x = Item.Key|ret;y = 1", "f(State.start)"})
        EXPECT_THROW(prepScript(refused), Error) << refused;
    EXPECT_EQ(prepScript("Item.Key, Item.Key"), "Item.Key, Item.Key")
        << "a name at the very start of a script isn't replaced";
    EXPECT_THROW(prepScript("x = Item.Key|ret;Effects.hideGUI()"), Error);
}

TEST(Names, CallsAndEscapesAreReplaced) {
    // After an equals sign, Effects is replaced for getA and isB but not for c. A line break gets
    // a space after it, and a tab becomes a space. An __effects that the script itself contains is
    // removed. Escapes are decoded in one pass, so &amp;lt; gives &lt; and not a less-than sign,
    // and the unknown |apo; stays.
    const std::pair<const char*, const char*> cases[] = {
        {"Effects.a() Effects.b(Effects.c())\tEffects.d()",
         "__effects.a() __effects.b(__effects.c()) __effects.d()"},
        {"x=Effects.getA()+Effects.isB() y=Effects.c()", "x=__effects.getA()+__effects.isB() y=Effects.c()"},
        {"a\r\nEffects.b\nEffects.c|ret;Effects.d", "a\n __effects.b\n __effects.c\r\n __effects.d"},
        {"x = __effects", "x = "},
        {"&lt;|gt;|amp;&apos;|quot; &amp;lt; |apo;", "<>&'\" &lt; |apo;"},
    };
    for (auto [written, prepared] : cases) EXPECT_EQ(prepScript(written), prepared) << written;
}
