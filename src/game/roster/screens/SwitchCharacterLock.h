#pragma once

#include "game/critters/NewCharacterHandler.h"
#include "game/roster/CharacterService.h"
#include "game/rules/IToastFactory.h"

// What a lock button does. The first friend is locked for good, and the player is told so.
inline void SwitchCharacterLock(const NewCharacterHandler& critter, CharacterService& service, IToastFactory& toasts) {
	if (critter.instance()->starterCharacter()) return toasts.ShowToast("locked_character_warning", ToastLayer::Popup);
	service.SetCharacterLocked(critter.uniqueId(), !critter.locked());
}
