// The names of the working model's views, for who only hands them on.
#pragma once

namespace data::rt {

class Character;
class FollowUser;
class Weapon;
class ZUR;

}
