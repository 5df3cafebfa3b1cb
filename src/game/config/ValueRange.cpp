#include "game/config/ValueRange.h"

#include "game/critters/CharacterRange.h"
#include "game/critters/CharacterRole.h"
#include "game/critters/Traits.h"
#include "game/skills/TargetType.h"
#include "game/store/StoreProductData.h"
#include "game/tables/SheetConverters.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/NumberDescriptors.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

// Their values combine named ones.
bool IsFlagSet(const TypeDescriptor& type) {
	const auto flagSets = {&EnumInfoOf<Traits>, &EnumInfoOf<CharacterRange>, &EnumInfoOf<CharacterRole>,
		&EnumInfoOf<TargetType>, &EnumInfoOf<ProductTags>, &EnumInfoOf<ProductABFlags>};
	return std::ranges::find(flagSets, type.names) != flagSets.end();
}

void CheckName(const TypeDescriptor& type, const void* value) {
	const std::int64_t number = LoadWhole(type.number, value);
	if (!IsFlagSet(type) && type.names().FindName(number).empty())
		throw ArgumentException(Format("there is no {0} {1}", type.names().name(), number));
}

} // namespace

void ValueRange::Check(const TypeDescriptor& type, void* value, std::string_view member) const {
	switch (type.kind) {
	case TypeKind::Bool:
	case TypeKind::Text:
	case TypeKind::Json: return;
	case TypeKind::Enum: return CheckName(type, value);
	case TypeKind::Float: return CheckNumber(*static_cast<float*>(value), member);
	case TypeKind::Double: return CheckNumber(*static_cast<double*>(value), member);
	case TypeKind::Custom: return CheckCustom(type, value, member);
	case TypeKind::List:
	case TypeKind::Array:
		for (std::size_t i = 0; i < type.elements(value).count; ++i)
			Check(*type.element, ElementAt(type, value, i), member);
		return;
	case TypeKind::Set:
	case TypeKind::Map: {
		const auto check = [&](const void* key, void* held) {
			Check(*type.key, const_cast<void*>(key), member);
			if (held) Check(*type.element, held, member);
		};
		return type.visit(value, const_cast<void*>(static_cast<const void*>(&check)),
			[](void* context, const void* key, void* held) { (*static_cast<decltype(check)*>(context))(key, held); });
	}
	case TypeKind::Pointer:
	case TypeKind::Optional:
		if (void* held = type.target(value)) Check(*type.element, held, member);
		return;
	case TypeKind::Record:
		for (const Member& each : type.table(value).members()) {
			if (!each.constant) Check(*each.descriptor, each.In(value), each.name);
		}
		return;
	default: return CheckNumber(static_cast<double>(LoadWhole(type.kind, value)), member);
	}
}

void ValueRange::CheckNumber(double number, std::string_view member) const {
	if (!(number >= least && number <= most))
		throw ArgumentException(Format("{0} is {1}, not from {2} to {3}", member, number, least, most));
}

// Numbers that are read from the cells of a spreadsheet. All other types with a form of their own hold none.
void ValueRange::CheckCustom(const TypeDescriptor& type, const void* value, std::string_view member) const {
	const auto checkAll = [&]<class T>(const Array<T>& numbers) {
		for (const T number : numbers) CheckNumber(number, member);
	};
	if (&type == &StringToFloat) CheckNumber(*static_cast<const float*>(value), member);
	if (&type == &StringToInt) CheckNumber(*static_cast<const std::int32_t*>(value), member);
	if (&type == &StringToFloatArray) checkAll(*static_cast<const Array<float>*>(value));
	if (&type == &StringToIntArray || &type == &StringToRarityInt)
		checkAll(*static_cast<const Array<std::int32_t>*>(value));
}

} // namespace critters
