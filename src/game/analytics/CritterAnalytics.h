#pragma once

#include <string>

class EquipmentBalanceManager;
class ICharacterEquipmentInstance;
class NewCharacterHandler;

// The critter of a party as match events describe it: each operation gives a JSON object. Ranks and levels count
// from 1.
struct CritterAnalytics {
	static std::string Stats(const NewCharacterHandler& character);
	// The first five, each as "id|level"; those not bought have level 0.
	static std::string Skills(const NewCharacterHandler& character);
	// By slot. What is empty or 0 is left out.
	static std::string Gear(const NewCharacterHandler& character, const EquipmentBalanceManager& balance);
	static std::string Equipment(const ICharacterEquipmentInstance& item, const EquipmentBalanceManager& balance);
};
