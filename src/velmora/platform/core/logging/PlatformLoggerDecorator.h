#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

// A child logger: adds its own prefix and fields, then passes the line to its parent.
class PlatformLoggerDecorator : public Owned, public IPlatformLogger {
public:
	PlatformLoggerDecorator(std::shared_ptr<IPlatformLogger> inner, LogFields fields)
		: inner(std::move(inner)), fields(std::move(fields)) {}

	PlatformLogLevel logLevel() const override { return inner->logLevel(); }
	const std::string& prefix() const override { return prefix_; }
	std::shared_ptr<IPlatformLogger> Extend() override;
	std::shared_ptr<IPlatformLogger> WithPrefix(std::string prefix) override;
	std::shared_ptr<IPlatformLogger> WithField(std::string key, JsonValue value) override;
	std::shared_ptr<IPlatformLogger> WithFields(const LogFields& fields) override;

	void Log(PlatformLogLevel level, const std::exception_ptr& exception, LogText message, Fields customFields,
		Objects objects) override;

private:
	const std::shared_ptr<IPlatformLogger> inner;
	LogFields fields;
	std::string prefix_;
};

} // namespace velmora
