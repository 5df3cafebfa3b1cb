#include "velmora/platform/core/logging/PlatformLoggerDecorator.h"

namespace velmora {

std::shared_ptr<IPlatformLogger> PlatformLoggerDecorator::Extend() {
	return Make<PlatformLoggerDecorator>(SharedFrom(this), fields);
}

std::shared_ptr<IPlatformLogger> PlatformLoggerDecorator::WithPrefix(std::string prefix) {
	prefix_ = std::move(prefix);
	return SharedFrom(this);
}

std::shared_ptr<IPlatformLogger> PlatformLoggerDecorator::WithField(std::string key, JsonValue value) {
	fields.insert_or_assign(std::move(key), std::move(value));
	return SharedFrom(this);
}

std::shared_ptr<IPlatformLogger> PlatformLoggerDecorator::WithFields(const LogFields& fields) {
	for (const auto& [key, value] : fields) this->fields.insert_or_assign(key, value);
	return SharedFrom(this);
}

void PlatformLoggerDecorator::Log(PlatformLogLevel level, const std::exception_ptr& exception, LogText message,
	Fields customFields, Objects objects) {
	if (level > logLevel()) return;
	LogFields all = customFields;
	all.insert(fields.begin(), fields.end());
	if (prefix_.empty()) return inner->Log(level, exception, message, all, objects);
	const std::string prefixed = prefix_ + " " + std::string(message.text);
	inner->Log(level, exception, LogText(prefixed, message.where), all, objects);
}

} // namespace velmora
