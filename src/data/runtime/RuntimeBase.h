// What the game works with: a record of the player's together with the master row that explains it.
#pragma once

#include "data/user/Record.h"
#include "master/Table.h"

namespace data::rt {

template <class UserRecord, class MasterRecord>
class RuntimeBase
{
public:
    virtual ~RuntimeBase() = default;

    /// `master` may be null: the view is then not valid.
    void Init(std::shared_ptr<UserRecord> user, MasterRecord const* master)
    {
        userData = std::move(user);
        masterData = master;
        OnInit();
    }

    bool isValid() const { return userData && masterData; }
    void empty() { Init(nullptr, nullptr); }

    std::shared_ptr<UserRecord> const& UserData() const { return userData; }
    MasterRecord const* MasterData() const { return masterData; }
    /// One of defaults if there is none.
    MasterRecord const& MasterRow() const { return Master::OrDefault(masterData); }

protected:
    /// Works out what is derived from the two.
    virtual void OnInit() {}

    /// The value of the player's record, or that of the master row where it has none.
    int OwnOr(int UserRecord::*own, int MasterRecord::*standard) const
    {
        return userData && userData.get()->*own != 0 ? userData.get()->*own : MasterRow().*standard;
    }

    std::shared_ptr<UserRecord> userData;
    MasterRecord const* masterData = nullptr;
};

}
