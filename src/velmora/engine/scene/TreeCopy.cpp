/*
 * Clones an object tree in three passes over the source. The first builds the new objects and
 * components and leaves, in the copy pointer of each original, the address of its counterpart. The
 * second copies the field values and follows those pointers to redirect references, and the third
 * clears them. The passes stay separate because a field may refer to something later in the tree,
 * whose counterpart must exist by then.
 */
#include "velmora/engine/scene/TreeCopy.h"

#include "velmora/base/records/Record.h"

namespace velmora {

std::unique_ptr<Object> TreeCopy::Of(const Object& source) {
	auto copy = CopyObject(source);
	CopyFields(source);
	Forget(source);
	return copy;
}

std::unique_ptr<Object> TreeCopy::CopyObject(const Object& source) {
	std::unique_ptr<Object> copy(new Object(source.name_));
	source.copy = copy.get();
	copy->switchedOn = source.switchedOn;
	copy->transform_.CopyFrom(source.transform_);
	copy->components_.reserve(source.components_.size());
	for (const auto& component : source.components_) {
		Component& made = copy->AddAsleep(component->type());
		made.switchedOn = component->switchedOn;
		component->copy = &made;
	}
	copy->children_.reserve(source.children_.size());
	for (const Object* child : source.children_) copy->AddChildAsleep(CopyObject(*child));
	return copy;
}

void TreeCopy::CopyFields(const Object& source) {
	for (const auto& component : source.components_) {
		auto* copy = static_cast<Component*>(component->copy);
		for (const Member& member : component->type().members().members()) {
			if (member.constant) continue;
			void* field = member.In(copy);
			CopyValue(*member.descriptor, field, member.In(component.get()));
			// The copied field still refers to the source's entity, whose copy pointer now leads
			// to the counterpart.
			Redirect(*member.descriptor, field);
		}
	}
	for (const Object* child : source.children_) CopyFields(*child);
}

void TreeCopy::Redirect(const TypeDescriptor& descriptor, void* value) {
	switch (descriptor.kind) {
	case TypeKind::Custom: {
		const auto* reference = ReferenceDescriptor::Of(descriptor);
		if (!reference) return;
		auto& ref = *static_cast<RefBase*>(value);
		const Entity* entity = ref.entity();
		// An empty reference, or one to an entity outside the tree, finds no copy and stays as
		// CopyValue left it.
		if (!entity || !entity->copy) return;
		if (!reference->cast) return ref.Point(static_cast<Object*>(entity->copy), entity->copy);
		auto& component = *static_cast<Component*>(entity->copy);
		// The reference stores a pointer of its own type, so the component is converted through
		// its type first. The entity is passed beside it.
		return ref.Point(component.type().As(component, reference->cast()), entity->copy);
	}
	case TypeKind::List:
	case TypeKind::Array: {
		const auto elements = descriptor.elements(value);
		// Elements are found by byte offset: with a size of 16, element 2 begins 32 bytes after
		// the first.
		for (std::size_t i = 0; i < elements.count; ++i) {
			Redirect(*descriptor.element, static_cast<char*>(elements.first) + i * descriptor.element->size);
		}
		return;
	}
	case TypeKind::Record:
		for (const Member& member : descriptor.table(value).members()) {
			if (!member.constant) Redirect(*member.descriptor, member.In(value));
		}
		return;
	default: return;
	}
}

void TreeCopy::Forget(const Object& source) {
	source.copy = nullptr;
	for (const auto& component : source.components_) component->copy = nullptr;
	for (const Object* child : source.children_) Forget(*child);
}

} // namespace velmora
