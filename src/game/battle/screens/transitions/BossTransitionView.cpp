/*
 * Puts the data of one boss fight into the intro's labels and portraits. It does not start the
 * animation: the controller calls Setup first and then plays bossTransitionMotion.
 */
#include "game/battle/screens/transitions/BossTransitionView.h"

#include "game/battle/screens/transitions/BossTransitionMotion.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void BossTransitionView::List(Members& m) {
	m("bossSprite", bossSprite)("partyLeaderSprite", partyLeaderSprite)("bossNameLabel", bossNameLabel);
	m("bossPowerLabel", bossPowerLabel)("partyPowerLabel", partyPowerLabel);
	m("bossTransitionMotion", bossTransitionMotion);
}

void BossTransitionView::Setup(std::shared_ptr<IAsyncSpriteProvider> boss,
	std::shared_ptr<IAsyncSpriteProvider> partyLeader, std::string_view bossName, std::int64_t bossPower,
	std::int64_t partyPower) {
	bossNameLabel->SetText(bossName);
	bossPowerLabel->SetText(ToGroupedString(bossPower));
	partyPowerLabel->SetText(ToGroupedString(partyPower));
	// The pointers are this call's own copies, so moving them into the images leaves those of the
	// caller untouched.
	bossSprite->SetProvider(std::move(boss));
	partyLeaderSprite->SetProvider(std::move(partyLeader));
}

} // namespace critters
