#pragma once

#include "game/features/IUIStateReader.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/events/BindToken.h"

namespace critters {

// Locks and unlocks parts of the interface, on behalf of feature unlocks, tutorials and popups.
class IUIStateWriter : public IUIStateReader {
public:
	virtual void SetShopLockState(bool locked) = 0;
	virtual void SetDexLockState(bool locked) = 0;
	virtual void SetMapLockState(bool locked) = 0;
	virtual void SetBreedLockState(bool locked) = 0;
	virtual void SetDungeonsLockState(bool locked) = 0;
	// Both lock the Roster tab. The last call counts.
	virtual void SetDungeonsRosterLockState(bool locked) = 0;
	virtual void SetRosterMenuLocked(bool locked) = 0;

	virtual void SetCritterRemovalEnabled(bool enabled) = 0;
	virtual void SetEquipmentSellEnabled(bool enabled) = 0;
	virtual void SetQuestsEnabled(bool enabled) = 0;
	virtual void SetDungeonLeaveEnabled(bool enabled) = 0;
	virtual void SetDefeatPopupPresentationEnabled(bool enabled) = 0;

	virtual void SetSelectedSkill(Skill skillInfo) = 0;
	virtual void SetUpgradeTabArguments(UpgradeTabArguments arguments) = 0;
	// Rendering resumes when all of these tokens are disposed.
	[[nodiscard]] virtual Token DisableGameplayRendering() = 0;
	virtual void SetGameplayWalletCurrencyVisibility(ItemType currencyType, bool visible) = 0;
};

} // namespace critters
