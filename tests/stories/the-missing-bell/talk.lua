talk "Ada Quill" [[
# Greeting
ADA (worried; voice Ada Speaks): You came, {TITLE}. Our {bell|Bell} is gone.

    YOU (once): Who has a key?
    ADA (rapport +1; reveals Family, Old House): Only I and {Tom Reed}.
    ! Effects.addScore(10)

    YOU: When did you hear it last?
    ADA (reveals The Theft): On Monday, at dusk.
        YOU (once): And then?
        ADA (reveals A Light at Sea): Then I saw a light on the water.

    YOU (needs Charm 6): You are hiding something.
    ADA (rapport +2; reveals Money): Tom has been asking for money.
    ADA (else; rapport -1): I am not.

    YOU (needs Bell; go to Thanks): Is this yours?
    YOU (end): Goodbye.

## Thanks
ADA (Joy; choices of Greeting): Oh, {FIRSTNAME}! There is not a scratch on it.

# about Bell
ADA: Silver, and as heavy as a child.
    YOU (needs rapport 1): Who would want it?
    ADA (reveals Sweethearts): Ask {that man at the inn|Edgar Voss}.
    ADA (else): How should I know?

# about Tom Reed
ADA: A good boy.
]]

talk "Tom Reed" [[
# Morning
TOM: Across, or just looking?
    YOU (once as Night; go to Alibi): Where were you on Monday night?
    YOU (end): Just looking.

# Weather
TOM (choices of Morning): Rain before noon.

## Alibi
TOM: In bed. Ask anybody.
    YOU (needs Muddy Boot; else go to Shrug): This boot says otherwise.
    TOM (no choices): I have a boat to catch.
    ! Effects.startActionSequence(ActionSequence.Along_the_Quay)

## Shrug
TOM (choices of Morning): What boot?

# about Money
TOM (rapport -1): Who hasn't got debts?
    YOU (once; go to Creditor): To whom?

## Creditor
TOM (reveals The Debt): {Edgar Voss}. Now leave me alone.
]]

talk "Edgar Voss" [[
VOSS: I don't lend to strangers.
    YOU (once): And who are you?
    VOSS (himself): Voss. Everybody owes me something.
    YOU (needs Boxer): Shall we step outside?
    VOSS: There is no need. Try my {cellar|Old House}.
]]
