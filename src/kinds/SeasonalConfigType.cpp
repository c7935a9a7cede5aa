/*
 * Turns the season word of the remote configuration into a value, matching exactly, so "Halloween"
 * with a capital gives `Default`.
 */
#include "kinds/SeasonalConfigType.h"

namespace Brenvik::Velmora {

SeasonalConfigType SeasonOf(const Engine::Json& grid) {
    const std::string name = grid["ext"]["gE"]["rBRC"].AsText();
    if (name == "halloween") return SeasonalConfigType::Halloween;
    if (name == "christmas") return SeasonalConfigType::Christmas;
    if (name == "chinese_new_year") return SeasonalConfigType::ChineseNewYear;
    return SeasonalConfigType::Default;
}

}
