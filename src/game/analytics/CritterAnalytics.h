#pragma once

#include <string>

namespace critters {

class EquipmentBalanceManager;
class ICharacterEquipmentInstance;
class NewCharacterHandler;

// Describes a party member for match events. Each function returns a JSON object. Ranks and levels start at 1.
struct CritterAnalytics {
	static std::string Stats(const NewCharacterHandler& character);
	// The first five skills as "id|level". Skills that are not purchased have level 0.
	static std::string Skills(const NewCharacterHandler& character);
	// Keyed by slot. Empty slots and values of 0 are omitted.
	static std::string Gear(const NewCharacterHandler& character, const EquipmentBalanceManager& balance);
	static std::string Equipment(const ICharacterEquipmentInstance& item, const EquipmentBalanceManager& balance);
};

} // namespace critters
