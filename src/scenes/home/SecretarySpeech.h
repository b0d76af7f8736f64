// What the pilot at home says when he is touched.
#pragma once

#include "platform/DateTime.h"

namespace ziz {

struct SpokenLine
{
    std::string text;
    int voiceId = 0;  ///< 0: nobody has spoken it
};

class SecretarySpeech
{
public:
    /// The first touches tell of his birthday and of special days. After that any line comes that suits the hour.
    SpokenLine Next(int characterId, DateTime now);
    void Reset() { touches = 0; }

    /// A balloon holds three short lines.
    static std::vector<std::string> Pages(std::string_view line);

private:
    int touches = 0;
};

}
