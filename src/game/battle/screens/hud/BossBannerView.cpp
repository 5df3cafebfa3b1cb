#include "game/battle/screens/hud/BossBannerView.h"

#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void BossBannerView::List(Members& m) {
	m("battleRoot", battleRoot)("victoryRoot", victoryRoot)("bossNameLabel", bossNameLabel);
	m("bossHealthLabel", bossHealthLabel)("bossHealthBar", bossHealthBar);
}

void BossBannerView::OnCreated() { object().SetActive(false); }

void BossBannerView::SetBossName(std::string_view name) { bossNameLabel->SetText(name); }

void BossBannerView::UpdateBossHealth(float health) {
	const float shown = std::max(std::min(health, maxValue), 0.0f);
	bossHealthLabel->SetText(Format("{0}", shown));
	bossHealthBar->SetFillAmount(shown > 0 ? shown / maxValue : 0);
	if (shown == 0) Hide();
}

void BossBannerView::SetHidden(bool hide) {
	if (std::exchange(hidden, hide) == hide) return;
	object().SetActive(!hide);
	ShowBattleMode(true);
}

void BossBannerView::ShowBattleMode(bool battleMode) {
	battleRoot->SetActive(battleMode);
	victoryRoot->SetActive(!battleMode);
}

} // namespace critters
