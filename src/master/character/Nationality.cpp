#include "master/character/Nationality.h"

namespace ziz::Master {

std::vector<int> Nationalities::nationalities() const
{
    std::vector<int> ids{nationality1};
    for (int id : {nationality2, nationality3, nationality4})
        if (id != 0)
            ids.push_back(id);
    return ids;
}

NationalityMaster::Rows Nationalities::nationalityInfos() const
{
    NationalityMaster::Rows infos;
    for (int id : nationalities())
        if (auto const* info = NationalityMaster::GetById(id))
            infos.push_back(info);
    return infos;
}

std::vector<int> Nationalities::continents() const
{
    std::vector<int> ids;
    for (auto const* info : nationalityInfos())
        ids.push_back(info->continent);
    return ids;
}

bool Nationalities::containNationality(int nationality) const
{
    return nationality == nationality1 || nationality == nationality2 || nationality == nationality3 || nationality == nationality4;
}

bool Nationalities::containSevenContinents(int continent) const
{
    return std::ranges::count(continents(), continent) > 0;
}

}
