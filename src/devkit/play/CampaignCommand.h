#pragma once

namespace ziz::devkit {

void AddCampaignCommand();

}
