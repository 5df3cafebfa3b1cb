/*
 * Translates a store section into the source booked for its payments, its title key and its
 * colour, all from one table. The three public functions share one lookup that returns null for an
 * unknown section, and each of them supplies its own fallback.
 */
#include "game/store/StoreSection.h"

#include "game/logging/AppLogger.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

#include <array>

namespace critters {

namespace {

struct SectionFacts {
	ConsumeSource source;
	const char* nameKey; // null uses the plural name of the currency
	// Read only when nameKey is null, so rows with a key leave it empty.
	ItemType currency;
	Color color;
};

// Indexed by the number of the section, so the rows must keep the order of the enum.
constexpr std::array<SectionFacts, 9> Sections{{
	{ConsumeSource::StoreUndefinedSectionPurchase, "...", {}, {0.5f, 0.5f, 0.5f}},
	{ConsumeSource::StoreSpecialBundlePurchase, "special_offer", {}, {0.68f, 0.45f, 0.96f}},
	{ConsumeSource::StoreCharmPurchase, nullptr, ItemType::TamingCharm, {0.45f, 0.78f, 0.96f}},
	{ConsumeSource::StoreCharacterPurchase, "critters_name", {}, {0.67f, 0.96f, 0.45f}},
	{ConsumeSource::StoreEquipmentPurchase, "character_equipment_tab", {}, {0.96f, 0.60f, 0.60f}},
	{ConsumeSource::StoreConsumablesPurchase, "evolution_label", {}, {0.96f, 0.96f, 0.45f}},
	{ConsumeSource::StoreSoftCurrencyPurchase, nullptr, ItemType::SoftCurrency, {0.96f, 0.80f, 0.50f}},
	{ConsumeSource::StoreHardCurrencyPurchase, nullptr, ItemType::HardCurrency, {1, 0.54f, 1}},
	{ConsumeSource::StoreDungeonTicketPurchase, nullptr, ItemType::DungeonTicket1,
		{178 / 255.0f, 208 / 255.0f, 229 / 255.0f}},
}};

// A negative number would turn into a huge index, so the single comparison covers both ends of the
// range.
const SectionFacts* Find(StoreSection section) {
	const auto index = static_cast<std::size_t>(section);
	return index < Sections.size() ? &Sections[index] : nullptr;
}

} // namespace

ConsumeSource ToConsumeSource(StoreSection section) {
	if (const SectionFacts* facts = Find(section)) return facts->source;
	AppLogger::Exception(ArgumentException(Format("{0} does not translate to consume source!", section)));
	return ConsumeSource::StoreUndefinedSectionPurchase;
}

std::string ToLocalizationKey(StoreSection section) {
	const SectionFacts* facts = Find(section);
	if (!facts) return "undefined_section";
	return facts->nameKey ? facts->nameKey : ToPluralNameKey(facts->currency);
}

// Unknown sections borrow the grey of the first row.
Color ToColor(StoreSection section) { return (Find(section) ? Find(section) : &Sections[0])->color; }

} // namespace critters
