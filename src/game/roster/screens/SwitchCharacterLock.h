#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/CharacterService.h"
#include "game/rules/IToastFactory.h"

namespace critters {

// Handles a tap on a lock button. The starter critter is always locked, which a toast explains.
inline void SwitchCharacterLock(const NewCharacterHandler& critter, CharacterService& service, IToastFactory& toasts) {
	if (critter.instance()->starterCharacter()) return toasts.ShowToast("locked_character_warning", ToastLayer::Popup);
	service.SetCharacterLocked(critter.uniqueId(), !critter.locked());
}

} // namespace critters
