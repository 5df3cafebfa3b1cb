/*
 * Builds the tables that describe record classes and hands them out. A table is made on first
 * request from a sample object, whose fields are listed through the Members builder; the builder
 * turns their addresses into offsets, so the table fits other objects of that class too. Both
 * TableSource::Of overloads read without a lock once a table is published, and take a mutex just
 * to build one.
 */
#include "velmora/base/records/Members.h"

#include "velmora/base/json/Json.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <array>
#include <mutex>

namespace velmora {

MemberTable::MemberTable(void* sample, TableSource::ListFunction list) {
	Members members(*this, sample);
	list(sample, members);
}

MemberTable::~MemberTable() = default;

// Three passes keep the priority: an exact name wins over another member's old name, and both win
// over a match that differs in case.
const Member* MemberTable::Find(std::string_view name) const {
	const auto exact = std::ranges::find(members_, name, &Member::name);
	if (exact != members_.end()) return &*exact;
	const auto old = std::ranges::find(oldNames_, name, &std::pair<std::string_view, std::size_t>::first);
	if (old != oldNames_.end()) return &members_[old->second];
	const auto similar = std::ranges::find_if(
		members_, [name](const Member& member) { return EqualsIgnoreCase(member.name, name); });
	return similar == members_.end() ? nullptr : &*similar;
}

Members& Members::Add(const char* name, const void* field, const TypeDescriptor& descriptor) {
	// Only the distance from the sample's start is kept, not the address, so the table does not
	// depend on the sample afterwards.
	const auto offset = static_cast<const char*>(field) - sample_;
	table_.members_.push_back({.name = name, .descriptor = &descriptor, .offset = static_cast<std::int32_t>(offset)});
	return *this;
}

Members& Members::Constant(const char* name, const JsonValue& value) {
	// The value sits behind a pointer because constants_ may reallocate while the member keeps the
	// raw address.
	table_.constants_.push_back(std::make_unique<const JsonValue>(value));
	table_.members_.push_back({.name = name, .readOnly = true, .constant = table_.constants_.back().get()});
	return *this;
}

Members& Members::OldName(const char* name) {
	// An index stays valid while members_ grows; a pointer would not.
	table_.oldNames_.emplace_back(name, table_.members_.size() - 1);
	return *this;
}

Members& Members::Optional() { return last().optional = true, *this; }
Members& Members::Required() { return last().required = table_.hasRequired_ = true, *this; }
Members& Members::OmitEmpty() { return last().omitEmpty = true, *this; }
Members& Members::OmitDefault() { return last().omitDefault = true, *this; }
Members& Members::Text() { return last().asText = true, *this; }
Members& Members::Balance() { return last().numbers = NumberRule::Balance, *this; }
Members& Members::Lenient() { return last().numbers = NumberRule::Lenient, *this; }
Members& Members::AsName() { return last().enums = EnumRule::Name, *this; }
Members& Members::SafeStringEnum() { return last().enums = EnumRule::SafeStringEnum, *this; }
Members& Members::StringFlags() { return last().enums = EnumRule::StringFlags, *this; }
Members& Members::StringFlagsList() { return last().enums = EnumRule::StringFlagsList, *this; }
Members& Members::Through(const TypeDescriptor& form) { return last().descriptor = &form, *this; }

// Worker threads serialize records too, so tables may be built and looked up concurrently.

const MemberTable& TableSource::Of(const void* record) {
	if (const MemberTable* table = table_.load(std::memory_order_acquire)) return *table;
	static std::mutex mutex;
	const std::lock_guard lock(mutex);
	// Another thread may have built the table while this one waited for the mutex, hence the
	// second check.
	if (!table_.load()) table_.store(new MemberTable(const_cast<void*>(record), list_), std::memory_order_release);
	return *table_.load();
}

namespace {

struct ClassTable {
	const TableSource* source;
	const std::type_info* type;
	MemberTable table;
	const ClassTable* next;
};

using ClassTables = std::array<std::atomic<const ClassTable*>, 1024>;

const ClassTable* FindTable(const ClassTable* first, const TableSource* source, const std::type_info& type) {
	while (first && (first->source != source || first->type != &type)) first = first->next;
	return first;
}

} // namespace

const MemberTable& TableSource::Of(const void* record, const std::type_info& type) {
	static constinit ClassTables tables{};
	// The bucket depends on the class alone, so tables of several sources or classes can share a
	// chain, and FindTable compares both.
	std::atomic<const ClassTable*>& head =
		tables[reinterpret_cast<std::uintptr_t>(&type) / alignof(std::type_info) % tables.size()];
	if (const ClassTable* known = FindTable(head.load(std::memory_order_acquire), this, type)) return known->table;
	static std::mutex mutex;
	const std::lock_guard lock(mutex);
	if (const ClassTable* known = FindTable(head.load(), this, type)) return known->table;
	// The new node points at the old head before it is published, so readers without the lock see
	// a complete chain.
	const auto* made = new ClassTable{this, &type, {const_cast<void*>(record), list_}, head.load()};
	head.store(made, std::memory_order_release);
	return made->table;
}

} // namespace velmora
