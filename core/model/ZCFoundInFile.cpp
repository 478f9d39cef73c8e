#include "core/model/ZCFoundInFile.h"
