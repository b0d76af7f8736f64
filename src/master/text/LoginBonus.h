// The rewards for logging in day after day.
#pragma once

#include "master/Enums.h"
#include "master/Period.h"
#include "master/Table.h"

namespace ziz {

ENUM(LoginBonusType, Monthly = 1, Period, Account_Creation)

}

namespace ziz::Master {

struct LoginBonusRecord : Period
{
    int id = 0;
    LoginBonusType loginBonusType{};
    std::string title;
    std::string subTitle;
    std::string banner;  ///< a picture, like `background`
    std::string background;
    int existDayNum = 0;
    int displayOrder = 0;  ///< highest first
    std::string eventId;  ///< in decimal; compared as text

    FIELDS(LoginBonusRecord, id, loginBonusType, title, subTitle, banner, background, existDayNum, displayOrder, startDate,
           endDate, eventId)
};

class LoginBonusMaster : public Table<LoginBonusMaster, int, LoginBonusRecord>
{
public:
    static constexpr std::string_view FileName = "LoginBonusData";
};

/// The reward of one day, and the character who presents it.
struct LoginBonusRewardRecord
{
    int id = 0;
    int loginBonusId = 0;
    int day = 0;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    int characterId = 0;
    glm::vec3 characterPosition{};
    float characterScale = 0;
    std::string receivedMessage;  ///< keys of texts
    int receivedVoice = 0;
    std::string nextMessage;
    int nextVoice = 0;

    FIELDS(LoginBonusRewardRecord, id, loginBonusId, day, itemType, itemId, amount, characterId, characterPosition,
           characterScale, receivedMessage, receivedVoice, nextMessage, nextVoice)
};

class LoginBonusRewardMaster : public Table<LoginBonusRewardMaster, int, LoginBonusRewardRecord>
{
public:
    static constexpr std::string_view FileName = "LoginBonusRewardData";

    static Rows GetByLoginBonusId(int loginBonusId) { return Where(&Record::loginBonusId, loginBonusId); }
    static Record const* GetByLoginBonusId(int loginBonusId, int day);

    /// 0 for a bonus without rewards.
    static int GetMinDay(int loginBonusId);
};

}
