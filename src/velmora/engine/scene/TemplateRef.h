#pragma once

#include "velmora/base/records/TypeDescriptor.h"
#include "velmora/engine/assets/AssetKey.h"

namespace velmora {

class Object;
class Scope;
class Template;

// A field that names another template, such as the cell of a list. Reading an address that does not exist is an error.
// Like a Ref it has to be set, unless it is listed as optional.
class TemplateRef {
public:
	TemplateRef() = default;
	explicit TemplateRef(AssetKey key) : key_(std::move(key)) {}

	bool operator==(const TemplateRef&) const = default;
	explicit operator bool() const { return !key_.empty(); }
	const AssetKey& key() const { return key_; }

	std::shared_ptr<const Template> Get() const;
	// Synchronous; see Template::Instantiate.
	Object& Instantiate(Object* parent = nullptr, Scope* scope = nullptr) const;

private:
	AssetKey key_;
};

template<>
struct DescriptorOf<TemplateRef> {
	static const TypeDescriptor descriptor;
};

} // namespace velmora
