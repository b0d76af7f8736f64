#include "data/local/UserPlayedAdvData.h"

namespace ziz::LocalData {

bool UserPlayedAdvData::Apend(int id)
{
    if (Contains(id))
        return false;
    playedAdvIds.push_back(id);
    return true;
}

}
