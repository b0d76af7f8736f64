// What operations work with: the stored players, and what the server tells every device.
#pragma once

#include "data/system/ServerConstants.h"
#include "server/AssetFiles.h"
#include "server/Demands.h"
#include "server/Follows.h"
#include "server/Links.h"
#include "server/MasterFiles.h"
#include "server/NoticeFiles.h"
#include "server/Players.h"
#include "server/Rankings.h"
#include "server/Receipts.h"
#include "server/Replies.h"
#include "server/Sessions.h"
#include "server/SignInService.h"
#include "server/StoreSeal.h"
#include "server/TransferCodes.h"
#include "utility/Cipher.h"

namespace server {

using namespace ziz;

class Game
{
public:
    /// `data` is the folder of the database, `content` that of the files to download; it may be empty.
    Game(std::filesystem::path const& data, std::filesystem::path const& content);

    Database database;
    Players players{database};
    Follows follows{database};
    Links links{database};
    Rankings rankings{database};
    Receipts receipts{database};
    Sessions sessions{database};
    Replies replies{database};
    TransferCodes transferCodes{database};

    MasterFiles masterFiles;
    AssetFiles assetFiles;
    NoticeFiles noticeFiles;
    Demands demands;
    SignInService signIns;
    StoreSeal const storeSeal;
    AesCryptoKey const key;         ///< which every installation has too
    std::string url;                ///< where the server is reached
    ServerConstants constants;
    bool mayMisbehave = false;      ///< started for developers: orders can be given to it, and it stands in for other services
};

}
