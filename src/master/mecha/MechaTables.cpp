#include "master/Tables.h"
#include "master/mecha/RandomProperty.h"
#include "master/mecha/RecyclePoint.h"
#include "master/mecha/Weapon.h"
#include "master/mecha/Zur.h"
#include "master/mecha/ZurLimitBreak.h"

namespace ziz::Master {

Tables NewMechaTables()
{
    return NewTables<ExtendedWeaponDescriptionMaster, ExtendedWeaponIllustSetMaster, ExtendedWeaponMajorKindMaster,
                     ExtendedWeaponMaster, ExtendedWeaponMinorKindMaster, ExtendedWeaponNameMaster,
                     RandomPropertyDescriptionMaster, RandomPropertyDictMaster, RandomPropertyFilterMaster,
                     RandomPropertyMaster, RandomPropertykindMaster, RecyclePointMaster, WeaponAttackMaster,
                     WeaponExtendedWeaponMaster, WeaponIllustSetMaster, WeaponKindMaster, WeaponMaster, WeaponModelMaster,
                     WeaponNameMaster, WeaponRandomPropertyMaster, WeaponSkinSetMaster, ZurCategoryMaster,
                     ZurExceedLimitMaster, ZurExceedLimitMaterialMaster, ZurIllustSetMaster, ZurMaster, ZurModelMaster,
                     ZurNameMaster, ZurRandomPropertyMaster, ZurStaminaMaster, ZurWeaponSettingMaster>();
}

}
