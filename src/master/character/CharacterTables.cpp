#include "master/Tables.h"
#include "master/character/Character.h"
#include "master/character/CharacterLimitBreak.h"
#include "master/character/Experience.h"
#include "master/character/Sound.h"
#include "master/character/Stamina.h"

namespace ziz::Master {

Tables NewCharacterTables()
{
    return NewTables<CharacterExceedLimitMaterialMaster, CharacterExpMaster, CharacterIllustSetMaster, CharacterMaster,
                     CharacterNameMaster, CharacterPromotionParamMaster, CharacterSettingMaster, CharacterSpeechMaster,
                     CharacterStaminaMaster, NationalityMaster, PlayerExpMaster, SevenContinentMaster, SoundMaster,
                     SoundVoiceMaster, StaminaChargeRateMaster, StaminaConsumptionRateMaster>();
}

}
