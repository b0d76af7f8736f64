// What ZURs are called and look like.
#pragma once

#include "master/Table.h"

namespace ziz::Master {

struct ZurNameRecord
{
    int id = 0;
    std::string modelNumber;
    std::string name;
    std::string deploymentYear;
    std::string developmentMaker;
    std::string engine;
    std::string overallHeight;
    std::string description;

    FIELDS(ZurNameRecord, id, modelNumber, name, deploymentYear, developmentMaker, engine, overallHeight, description)
};

class ZurNameMaster : public Table<ZurNameMaster, int, ZurNameRecord>
{
public:
    static constexpr std::string_view FileName = "ZurNameData";

    static Record const* GetByName(std::string_view name) { return First(&Record::name, name); }
};

struct ZurCategoryRecord
{
    int id = 0;
    std::string categoryName;

    FIELDS(ZurCategoryRecord, id, categoryName)
};

class ZurCategoryMaster : public Table<ZurCategoryMaster, int, ZurCategoryRecord>
{
public:
    static constexpr std::string_view FileName = "ZurCategoryData";
};

/// A model and the glow of its eyes.
struct ZurModelRecord
{
    int id = 0;
    std::string model;
    std::vector<float> effectColor;  ///< red, green, blue, alpha
    std::vector<float> effectPosition;  ///< x, y, z

    /// Numbers that are missing count as 0.
    glm::vec4 EffectColor() const;
    glm::vec3 EffectPosition() const;

    FIELDS(ZurModelRecord, id, model, effectColor, effectPosition)
};

class ZurModelMaster : public Table<ZurModelMaster, int, ZurModelRecord>
{
public:
    static constexpr std::string_view FileName = "ZurModelData";
};

/// Names of pictures. An empty one means that there is none.
struct ZurIllustSetRecord
{
    int id = 0;
    std::string name;
    std::string iconM;
    std::string iconS;
    std::string iconSlot;
    std::string pieceIcon;  ///< of the item from which the ZUR is built
    std::string illust;

    FIELDS(ZurIllustSetRecord, id, name, iconM, iconS, iconSlot, pieceIcon, illust)
};

class ZurIllustSetMaster : public Table<ZurIllustSetMaster, int, ZurIllustSetRecord>
{
public:
    static constexpr std::string_view FileName = "ZurIllustSetData";
};

}
