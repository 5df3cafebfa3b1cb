#include "velmora/platform/core/Result.h"

#include "velmora/base/text/Format.h"

namespace velmora {

std::string TextOf(const std::exception_ptr& exception) {
	if (!exception) return "null";
	const ExceptionText text = Describe(exception);
	std::string full = text.typeName + ": " + text.message;
	if (!text.stack.empty()) full += "\n" + text.stack;
	return full;
}

std::string TextOf(const JsonValue& value) {
	if (value.IsNull()) return {};
	if (value.IsText()) return value.AsText();
	if (value.IsBool()) return ToText(value.AsBool());
	return value.Write();
}

std::string ResultState::ToText(const std::string* value) const {
	if (!value) return Format("Result: IsSuccessful={0} ", IsSuccessful()) + "Exception=" + TextOf(exception_);
	return Format("Result: IsSuccessful={0}, ", IsSuccessful()) + "Exception={ " + TextOf(exception_) + " }, Value={ " +
		*value + " }";
}

} // namespace velmora
