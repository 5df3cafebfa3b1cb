/*
 * Keeps two process-wide maps, from template names to component classes and from host names to
 * their companions. Adding the same pair again changes nothing, while a second class under a taken
 * name throws.
 */
#include "velmora/engine/scene/ComponentTypes.h"

#include "velmora/base/Exception.h"

#include <unordered_map>

namespace velmora {

namespace {

// Describes the program's own classes and so lives as long as the process.
std::unordered_map<std::string_view, const ComponentType*>& Types() {
	static std::unordered_map<std::string_view, const ComponentType*> types;
	return types;
}

std::unordered_map<std::string_view, const ComponentType*>& CompanionsByHost() {
	static std::unordered_map<std::string_view, const ComponentType*> companions;
	return companions;
}

} // namespace

void ComponentTypes::Add(const char* name, ComponentType& type) {
	// The key only views the characters of name, so they must outlive the map, as a string literal
	// does.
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

void ComponentTypes::AddCompanion(const char* host, const ComponentType& type) {
	const auto [entry, isNew] = CompanionsByHost().try_emplace(host, &type);
	if (!isNew && entry->second != &type) throw InvalidOperationException(std::string(host) + " has two companions");
}

const ComponentType* ComponentTypes::FindCompanion(std::string_view host, std::string_view field) {
	const auto found = CompanionsByHost().find(host);
	// The first members() call of a class makes a sample component, so its constructor may run
	// here, without an object.
	return found != CompanionsByHost().end() && found->second->members().Find(field) ? found->second : nullptr;
}

} // namespace velmora
