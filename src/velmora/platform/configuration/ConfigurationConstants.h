#pragma once

namespace velmora::Configuration::ConfigurationConstants {

inline constexpr const char* SuccessMetricName = "velmora.platform.sdk.configuration.manager.success";
inline constexpr const char* ErrorMetricName = "velmora.platform.sdk.configuration.manager.error";
inline constexpr const char* FallbackMetricName = "velmora.platform.sdk.configuration.manager.fallback";
inline constexpr const char* FailureMetricName = "velmora.platform.sdk.configuration.manager.failure";
inline constexpr const char* UnspecifiedProvider = "UnspecifiedProvider";
inline constexpr const char* UnspecifiedScope = "UnspecifiedScope";
inline constexpr const char* ScopeDefault = "client-config";
inline constexpr const char* NoScopesMessage = "Scopes Cannot be null or empty";

} // namespace velmora::Configuration::ConfigurationConstants
