/*
 * Translates species, enemies, equipment and items into sprites and hands out shared handlers for
 * them. The getters only look up which sprite is meant; GetIcon for an AtlasSprite then finds or
 * creates the handler, so two requests for the same sprite share one. The cache keeps its handlers
 * until Dispose, even if no caller uses them any more.
 */
#include "game/ui/controllers/IconCacheProvider.h"

#include "game/campaign/EnemyRepository.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/ICharacterInstance.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/icons/SpriteAddressableHandler.h"
#include "game/logging/AppLogger.h"
#include "game/rules/CharacterAge.h"
#include "game/wallet/ItemType.h"

namespace critters {

using Provider = IconCacheProvider::Provider;

Provider IconCacheProvider::GetChestIcon() { return GetIcon(AtlasSprite(Atlases::Items, "icon_render_chest_default")); }

Provider IconCacheProvider::GetCharacterIcon(const std::string& characterId, CharacterAge age) {
	// Tested here as well as in GetIcon, so that a late call neither searches the repository nor
	// logs a warning.
	if (disposed) return nullptr;
	const bool isKnown = characterRepository.characters.Contains(characterId);
	// The insertion succeeds only the first time, which limits the warning to one for each id.
	if (!isKnown && unknownCharacters.insert(characterId).second)
		AppLogger::Warn("Character icon not found for id " + characterId + ", using chicken as fallback");
	const CharacterInformation& species = characterRepository.Item(isKnown ? characterId : "chicken");
	return GetIcon(age == CharacterAge::Adult ? species.adultSprite : species.babySprite);
}

Provider IconCacheProvider::GetEnemyIcon(const std::string& enemyId) {
	return GetIcon(enemyRepository.enemies.At(enemyId)->sprite);
}

Provider IconCacheProvider::GetSetIcon(const ICharacterEquipmentInstance& equipment) {
	return GetSetIcon(equipment.set());
}

Provider IconCacheProvider::GetSetIcon(EquipmentSet::SetEffect setEffect) {
	return GetIcon(equipmentInfoManager.GetSetIconAddress(setEffect));
}

Provider IconCacheProvider::GetEquipmentIcon(const ICharacterEquipmentInstance& equipment) {
	return GetEquipmentIcon(equipment.set(), equipment.equipmentType());
}

Provider IconCacheProvider::GetEquipmentIcon(EquipmentSet::SetEffect setEffect, EquipmentType equipmentType) {
	const auto sprite = equipmentInfoManager.GetEquipmentIconAddress(equipmentType, setEffect);
	return sprite ? GetIcon(*sprite) : nullptr;
}

Provider IconCacheProvider::GetItemIcon(ItemType itemType, std::int64_t amount) {
	// The qualified name selects the free function; inside the class, plain GetIcon would find
	// only the members.
	const auto sprite = critters::GetIcon(itemType, amount);
	return sprite ? GetIcon(*sprite) : nullptr;
}

Provider IconCacheProvider::GetIcon(const AtlasSprite& sprite) {
	if (disposed) return nullptr;
	// A new key gets a null entry, which the next line fills through the reference.
	auto& handler = handlers[sprite.ToText()];
	if (!handler) handler = Make<SpriteAddressableHandler>(sprite);
	return handler;
}

Provider IconCacheProvider::GetIcon(const AssetKey& address) { return GetIcon(AtlasSprite("", address.address)); }

void IconCacheProvider::Dispose() {
	disposed = true;
	// The map is emptied before the handlers are disposed, so a second Dispose finds nothing left
	// to release.
	for (const auto& [name, handler] : std::exchange(handlers, {})) handler->Dispose();
}

} // namespace critters
