#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace Quorvel::Tillwick {

class Farm;

// The habit of harvesting once half as many seeds again wait, unless the game advises against it. Who had to
// wait for three days takes a tenth.
class Harvester {
public:
    void operator()(Farm& farm);

private:
    bool IsWorthIt(const Farm& farm) const;
    void Harvest(Farm& farm);

    std::map<std::string, std::int64_t> _seasons; // when they began, in ticks, by farm
};

// By how much a harvest would multiply the seeds. Without seeds any harvest is worth it; 1 when none is due.
double GrowthOfSeeds(const Farm& farm);

} // namespace Quorvel::Tillwick
