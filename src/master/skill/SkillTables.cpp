#include "master/Tables.h"
#include "master/skill/AbnormalCondition.h"
#include "master/skill/BaseSkill.h"
#include "master/skill/CharacterSkill.h"
#include "master/skill/PassiveSkill.h"
#include "master/skill/SkillKind.h"
#include "master/skill/SkillProgram.h"
#include "master/skill/ZurSkill.h"

namespace ziz::Master {

Tables NewSkillTables()
{
    return NewTables<AbnormalConditionMaster, AttributeMaster, BaseSkillMaster, CharacterSkillDescriptionMaster,
                     CharacterSkillMaster, CharacterSkillNameMaster, CharacterSkillStrengthenMaster,
                     EnemySkillRelationDataMaster, PassiveSkillDescriptionMaster, PassiveSkillMaster,
                     PassiveSkillNameMaster, PassiveSkillStrengthenMaster, SkillAttackBulletMaster, SkillAttackMeleeMaster,
                     SkillAttackMoveMaster, SkillAttackRangeMaster, SkillAttackSeMaster, SkillAttackSetMaster,
                     SkillMajorKindMaster, SkillMinorKindMaster, SkillProgramMaster, SkillRegionMaster, SkillWeaponMaster,
                     ZurSkillDescriptionMaster, ZurSkillMaster, ZurSkillNameMaster, ZurSkillStrengthenMaster>();
}

}
