/*
 * Lets the address of a template be read from text and written back as a field, and asks the cache
 * for the template only when the reference is used.
 */
#include "velmora/engine/scene/TemplateRef.h"

#include "velmora/engine/scene/Templates.h"

namespace velmora {

namespace {

bool ReadAddress(void* value, std::string_view address) {
	*static_cast<TemplateRef*>(value) = TemplateRef(AssetKey(std::string(address)));
	// An empty address is accepted here; whether the field may stay unset is for TemplateReader to
	// decide.
	return address.empty() || Catalogue::Has(address, ".xml");
}

std::string WriteAddress(const void* value) { return static_cast<const TemplateRef*>(value)->key().address; }

} // namespace

constinit const TypeDescriptor DescriptorOf<TemplateRef>::descriptor = CustomDescriptor<TemplateRef>(
	&ReadAddress, &WriteAddress, "the address of a template");

std::shared_ptr<const Template> TemplateRef::Get() const { return Templates::Get(key_.address); }

Object& TemplateRef::Instantiate(Object* parent, Scope* scope) const { return Get()->Instantiate(parent, scope); }

} // namespace velmora
