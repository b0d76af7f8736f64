#pragma once

#include "data/local/UserConfigData.h"
#include "framework/store/LocalDataModel.h"

namespace ziz {

/// The player's option, kept at once. False if it was so already.
template <class Value>
bool StoreOption(Value LocalData::UserConfigData::*option, Value value)
{
    auto const config = LocalDataModel::Get<LocalData::UserConfigData>();
    if (std::exchange((*config).*option, value) == value)
        return false;
    config->Save();
    return true;
}

}
