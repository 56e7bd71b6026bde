// The calls that bring the languages.
#pragma once

#include "core/baseserver.h"

// The languages that the server offers. They replace those known before.
class SvrLanguageInit : public BaseServer {
public:
    SvrLanguageInit() : BaseServer("init/languageInit.php", "checkLanguage") {}

private:
    Variables variables() const override;
    void serverResponse(Answer& answer) override;
};
