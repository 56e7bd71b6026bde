#include "core/settings.h"

#include "platform/object.h"
#include "tests/platform/folder.h"

namespace {

void start(std::vector<const char*> arguments) {
    arguments.insert(arguments.begin(), "dellbrine");
    Settings::load(int(arguments.size()), arguments.data());
}

struct SettingsTest : testing::Test {
    ~SettingsTest() override {
        write("");
        start({});
    }
    void write(const char* lines) { std::ofstream(folder.path + "settings") << lines; }

    Folder folder;
};

} // namespace

TEST_F(SettingsTest, ArgumentsOverrideTheSettingsFile) {
    write("\uFEFF# mine\nsize = 900x500 # small\nphone\nstories = /tales=1\n");
    start({"--size=1000x600", "--offscreen"});
    EXPECT_EQ(Settings::text("size"), "1000x600");
    EXPECT_EQ(Settings::text("stories"), "/tales=1");
    EXPECT_TRUE(Settings::isOn("phone") && Settings::isOn("offscreen"));
    EXPECT_FALSE(Settings::isOn("until-last-screen"));
}

TEST_F(SettingsTest, ErrorMessagesNeverContainTheCipherKey) {
    struct {
        const char* file;
        std::vector<const char*> arguments;
        std::string place;
    } cases[] = {{"", {"--cipherKey", "5f1c09"}, "Argument 2 "},
                 {"", {"cipherKey=5f1c09"}, "Argument 1 "},
                 {"phone\n\ncipherKey 5f1c09\n", {}, "Line 3 of " + folder.path + "settings "}};
    for (auto& c : cases) {
        write(c.file);
        try {
            start(c.arguments);
            ADD_FAILURE() << c.place << "was accepted.";
        } catch (const Error& error) {
            EXPECT_TRUE(error.message.starts_with(c.place)) << error.message;
            EXPECT_EQ(error.message.find("5f1c09"), std::string::npos);
        }
    }
}
