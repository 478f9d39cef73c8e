/*
 * Gives migrated columns a group number of -1 and autocompletion on, matching what OnInitTitanCol
 * sets on new ones.
 */
#include "core/kinds/TitanCol.h"
#include "core/kinds/ZCVersionAnterior.h"

static void TitanColDe0A1(const ZCValoresPropiedades&, ZCValoresPropiedades& nuevos)
{
    nuevos.ValorPropio<qint16>(TitanCol_NumeroGrupo) = -1;
    nuevos.ValorPropio<bool>(TitanCol_Autocompletar) = true;
}

constexpr ZCVersionAnterior versionesTitanCol[] = {
    {20, TitanColDe0A1},
};
