#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// Volumes from 0 to 1. The master volume scales the others.
struct SoundData : Record<SoundData>
{
    static constexpr std::string_view FileName = "SoundData";

    float masterVolume = 1;
    float bgmVolume = 0.5f;
    float seVolume = 0.5f;
    float voiceVolume = 0.5f;

    FIELDS(SoundData, masterVolume, bgmVolume, seVolume, voiceVolume)
};

}
