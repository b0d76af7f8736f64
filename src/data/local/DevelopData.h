#pragma once

#include "framework/store/LocalData.h"

namespace ziz::LocalData {

/// The choices of the developers' boot menu. Switches are 0 or 1.
struct DevelopData : Record<DevelopData, LoadDirectoryType::BaseDirectory>
{
    static constexpr std::string_view FileName = "DevelopData";

    std::string customServerApi = "http://127.0.0.1:8765/api";
    int battleDevelop = 0;
    int basicauth = 0;
    std::string basicAuthName;
    std::string basicAuthPasswd;
    int developServer = 0;
    int apiCryptContent = 0;

    FIELDS(DevelopData, customServerApi, battleDevelop, basicauth, basicAuthName, basicAuthPasswd, developServer, apiCryptContent)
};

}
