/*
 * Copies a tree of objects with its components and their fields, so that references within the
 * tree lead into the copy. The first pass makes all objects and components and notes in each
 * original which copy belongs to it; the second copies the fields and turns the references by
 * these notes; the third clears them. Fields must wait for the whole first pass, because a
 * reference may lead anywhere in the tree. As the notes stand in the source, only one copy of it
 * may be in the making at a time.
 */
#include "engine/TreeCopy.h"

#include "base/Record.h"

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
	copy->place_.CopyFrom(source.place_);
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
			CopyValue(*member.shape, field, member.In(component.get()));
			Redirect(*member.shape, field);
		}
	}
	for (const Object* child : source.children_) CopyFields(*child);
}

void TreeCopy::Redirect(const Shape& shape, void* value) {
	switch (shape.kind) {
	case ShapeKind::Custom: {
		const auto* reference = ReferenceShape::Of(shape);
		if (!reference) return;
		auto& ref = *static_cast<RefBase*>(value);
		const Entity* entity = ref.entity();
		// What has no copy stands outside the tree, so the reference keeps its target.
		if (!entity || !entity->copy) return;
		if (!reference->cast) return ref.Point(static_cast<Object*>(entity->copy), entity->copy);
		auto& component = *static_cast<Component*>(entity->copy);
		// The cast is made anew, since the pointer must lead into the copied component.
		return ref.Point(component.type().As(component, reference->cast()), entity->copy);
	}
	case ShapeKind::List:
	case ShapeKind::Array: {
		const auto elements = shape.elements(value);
		for (std::size_t i = 0; i < elements.count; ++i) {
			Redirect(*shape.element, static_cast<char*>(elements.first) + i * shape.element->size);
		}
		return;
	}
	case ShapeKind::Record:
		for (const Member& member : shape.table(value).members()) {
			if (!member.constant) Redirect(*member.shape, member.In(value));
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
