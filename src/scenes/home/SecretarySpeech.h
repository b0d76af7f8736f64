// What the pilot at home says when he is touched.
#pragma once

#include "ui/Speaker.h"

namespace ziz {

class SecretarySpeech
{
public:
    /// The first touches tell of his birthday and of special days. After that any line comes that suits the hour.
    SpokenLine Next(int characterId, DateTime now);
    void Reset() { touches = 0; }

private:
    int touches = 0;
};

}
