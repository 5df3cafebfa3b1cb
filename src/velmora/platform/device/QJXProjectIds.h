#pragma once

// Project ids of the publisher's other apps.
namespace velmora::QJXProjectIds {

inline constexpr const char* Ostrapel = "ostrapel";
inline constexpr const char* Quendimo = "quendimo";
inline constexpr const char* Marravic = "marravic";
inline constexpr const char* Felivant = "felivant";
inline constexpr const char* Durnabel = "durnabel";
inline constexpr const char* Pimmero = "pimmero";
inline constexpr const char* Skarvot = "skarvot";
inline constexpr const char* Lumarin = "lumarin";
inline constexpr const char* Tolvessa = "tolvessa";
inline constexpr const char* Brindelo = "brindelo";
inline constexpr const char* Havitroc = "havitroc";
inline constexpr const char* Zanteril = "zanteril";
inline constexpr const char* Corvimel = "corvimel";

} // namespace velmora::QJXProjectIds
