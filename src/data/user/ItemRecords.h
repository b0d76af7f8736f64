// Items, and the mail that brings them.
#pragma once

#include "data/user/Record.h"
#include "master/Enums.h"

namespace data::user {

/// So many of one thing: a reward, a price, a purchase.
struct Goods
{
    ItemContainerType itemType{};
    int itemId = 0;  ///< of the master row; currencies have none
    int amount = 0;

    FIELDS(Goods, itemType, itemId, amount)
};

struct UserItem
{
    int64_t id = 0;
    int64_t userId = 0;
    int itemId = 0;
    int amount = 0;
    bool isNew = false;

    FIELDS(UserItem, id, userId, itemId, amount, isNew)
};

/// Items that expire together.
struct UserItemExpire
{
    int64_t id = 0;
    int64_t userId = 0;
    int itemId = 0;
    int amount = 0;
    ServerDate issueDate;
    ServerDate expireDate;
    bool consumed = false;
    bool isNew = false;

    FIELDS(UserItemExpire, id, userId, itemId, amount, issueDate, expireDate, consumed, isNew)
};

struct UserMail
{
    int64_t id = 0;
    std::string subject;
    std::string content;
    ItemContainerType itemType{};
    int itemId = 0;
    int amount = 0;
    int sendType = 0, sendSub = 0, rcptType = 0;
    ServerDate sendDate;
    ServerDate deadlineDate;
    bool readFlag = false;  ///< its item has been received
    ServerDate readDate;

    FIELDS(UserMail, id, subject, content, itemType, itemId, amount, sendType, sendSub, rcptType, sendDate, deadlineDate,
           readFlag, readDate)
};

}
