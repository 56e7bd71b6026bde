#include "core/email_check.h"

#include <gtest/gtest.h>

TEST(EmailCheck, RefusesOnlyWhatCantBeAnAddress) {
    for (const char* address :
         {"a@b.cd", "Anna@Example.com", "o'hara+game@mail.example.museum", "info@müller.de"})
        EXPECT_TRUE(emailCheck(address)) << address;
    for (const char* text :
         {"", "anna", "anna.example.com", "@example.com", "anna@", "anna@example", "anna.b@example",
          "anna@.com", "anna@example.", "anna @example.com", "anna@example.com\n"})
        EXPECT_FALSE(emailCheck(text)) << text;
}
