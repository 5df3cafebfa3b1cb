#include "velmora/platform/html/boxes/BoxDocument.h"

namespace velmora::Html {

BoxDocument::BoxDocument(CssValueParser values, IBoxContainer* container)
	: values(values), container(container), initialStyle_(std::make_shared<StyleValues>()) {
	for (const CssPropertyInfo& info : AllCssProperties())
		(*initialStyle_)[static_cast<std::size_t>(info.property)] = &Intern(info.initialValue);
	styles.insert(initialStyle_);
}

const std::string& BoxDocument::Intern(std::string_view text) {
	const auto known = texts.find(text);
	return known != texts.end() ? *known : *texts.emplace(text).first;
}

// Texts are interned, so two of them are equal exactly when their addresses are.
bool BoxDocument::StyleOrder::operator()(const SharedStyle& one, const SharedStyle& other) const {
	return std::memcmp(one->data(), other->data(), sizeof(StyleValues)) < 0;
}

} // namespace velmora::Html
