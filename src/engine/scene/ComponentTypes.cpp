/*
 * Keeps one table from names to component types, filled by Add and read by Find.
 */
#include "engine/scene/ComponentTypes.h"

#include "base/Exception.h"

#include <unordered_map>

namespace {

// Describes the program's own classes and so lives as long as the process.
std::unordered_map<std::string_view, const ComponentType*>& Types() {
	static std::unordered_map<std::string_view, const ComponentType*> types;
	return types;
}

}  // namespace

void ComponentTypes::Add(const char* name, ComponentType& type) {
	// The table keeps a view of the name, not a copy, so its characters must last as long. Adding
	// the same type again is harmless.
	auto [entry, isNew] = Types().try_emplace(name, &type);
	if (!isNew && entry->second != &type) {
		throw InvalidOperationException(std::string("Two component classes are called ") + name);
	}
	type.name = name;
}

const ComponentType* ComponentTypes::Find(std::string_view name) {
	auto found = Types().find(name);
	return found == Types().end() ? nullptr : found->second;
}
