"""Every place with its usual light."""
from places.beyond import nest, orbit
from places.city import city
from places.land import base, desert, harbour, mine, observatory
from places.maps import map_city, map_desert, map_snow
from places.rooms import bridge, briefing, canteen, hangar

PLACES = {
    "base_dawn": (base, "dawn"), "base_day": (base, "day"), "base_night": (base, "night"),
    "hangar": (hangar, "inside"), "briefing": (briefing, "inside"), "bridge": (bridge, "dusk"), "canteen": (canteen, "inside"),
    "desert": (desert, "day"), "city": (city, "mist"), "mine": (mine, "dusk"), "observatory": (observatory, "cold"),
    "harbour": (harbour, "night"), "orbit": (orbit, "space"), "nest": (nest, "nest"),
    "map_desert": (map_desert, "dawn"), "map_city": (map_city, "mist"), "map_snow": (map_snow, "cold"),
}
