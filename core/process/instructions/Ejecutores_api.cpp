/*
 * Looks up the fields of a table by identifier or by position, and reads or writes a field of the
 * record at work by position. Each handler takes its inputs from the numbered parameters of the
 * step, and those with an answer write it back into a later parameter. A table or field that is
 * not found gives an empty name, -1, 0 or an empty value, and a write to it does nothing.
 */
#include "core/process/Ejecutores.h"

#include "core/kinds/TablaEstructura.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"

// Fields by their number, from 0 on, as older solutions have them.

namespace {

const ZCMapObjeto* TablaDe(const ZCPaso& paso) { return GetEstibador()->GetObjeto(moTabla, paso.ref(1)); }

QString NombreDe(const ZCMapObjeto* campo) { return campo ? campo->GetNombres().GetCurrentString(true) : QString(); }

/// -1 when the table has no such field.
int NumeroDe(const ZCMapObjeto* tabla, int n) { return tabla && n >= 0 && n < NumeroCampos(tabla) ? n : -1; }

void GetCampoNombrePorID(ZCPaso& paso)
{
    const ZCMapObjeto* tabla = TablaDe(paso);
    paso.escribe(3, NombreDe(tabla ? GetCampoByIDPrimario(tabla, paso.id(2)) : nullptr));
}

void GetCampoNombrePorNum(ZCPaso& paso)
{
    const ZCMapObjeto* tabla = TablaDe(paso);
    // With 5 fields, 0 to 4 stay as they are, while 5 and -1 both become -1.
    const int n = tabla ? NumeroDe(tabla, paso.entero(2)) : -1;
    paso.escribe(3, NombreDe(n >= 0 ? GetCampo(tabla, n) : nullptr));
}

void GetNumeroCampoPorID(ZCPaso& paso)
{
    const ZCMapObjeto* tabla = TablaDe(paso);
    paso.escribe(3, tabla ? tabla->LocalizaIdObjeto(moCampo, paso.id(2)) : -1);
}

void GetNumeroCampos(ZCPaso& paso)
{
    const ZCMapObjeto* tabla = TablaDe(paso);
    paso.escribe(2, tabla ? NumeroCampos(tabla) : 0);
}

/// Of the record at work.
int NumeroEnFicha(const ZCPaso& paso)
{
    const int n = paso.entero(1);
    // A result of 0 or more also means that there is a record, so the callers use GetFicha()
    // without testing it again.
    return paso.ficha().GetFicha() ? NumeroDe(paso.ficha().GetTabla(), n) : -1;
}

void GetCampoPorNum(ZCPaso& paso)
{
    const int n = NumeroEnFicha(paso);
    // A field that does not exist reads as an empty value, just like one with nothing in it.
    paso.escribe(2, n < 0 ? ZCDato() : paso.ficha().GetFicha()->GetValorCampo(n));
}

void SetCampoPorNum(ZCPaso& paso)
{
    const int n = NumeroEnFicha(paso);
    if (n < 0)
        return;
    ZCFicha& ficha = *paso.ficha().GetFicha();
    PerdidasDeRun::Escribe(ficha, n, paso.valor(2), [&](const ZCDato& valor) { ficha.SetCampo(n, valor); });
}

} // namespace

QVector<FilaEjecutor> EjecutoresApi()
{
    return {{ejBasico, ciAPIZINGetCampoNombrePorID, GetCampoNombrePorID},
            {ejBasico, ciAPIZINGetCampoNombrePorNum, GetCampoNombrePorNum},
            {ejBasico, ciAPIZINGetNumeroCampoPorID, GetNumeroCampoPorID},
            {ejBasico, ciAPIZINGetNumeroCampos, GetNumeroCampos},
            {ejFicha, ciAPIZINGetCampoPorNum, GetCampoPorNum},
            {ejFicha, ciAPIZINSetCampoPorNum, SetCampoPorNum}};
}
