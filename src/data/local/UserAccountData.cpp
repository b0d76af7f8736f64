#include "data/local/UserAccountData.h"

#include "utility/Sequences.h"

namespace ziz::LocalData {

void UserAccountData::Add(std::string_view uuid, std::string_view userId, std::string_view name)
{
    if (!FirstWith(accountList, uuid, &UserAccount::uuid))
        accountList.push_back({std::string(uuid), std::string(userId), std::string(name)});
}

void UserAccountData::SetName(std::string_view uuid, std::string_view name)
{
    if (auto* account = FirstWith(accountList, uuid, &UserAccount::uuid))
        account->name = name;
}

void UserAccountData::Remove(std::string_view uuid)
{
    std::erase_if(accountList, [&](auto const& account) { return account.uuid == uuid; });
}

}
