/*
 * Answers what a formula asks for while it is computed in the client: fields, old values, system
 * and global variables, and functions of the solution. A request for a field first picks a record,
 * the own one for an empty extension name or else one registered with AddFichaExtension, and that
 * record follows the path through its links. Extensions therefore have to be registered before a
 * formula that names them is computed. Record and session may be missing; the answer is then an
 * empty value, except that a global variable which cannot be read is an error.
 */
#include "clientgui/session/records/ZCClientCalculador.h"

#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/UnaVezPorLlenado.h"
#include "clientgui/session/records/ZCClientFicha.h"

// The record is dereferenced in the initialisers and must not be null; its session may be.
ZCClientCalculador::ZCClientCalculador(ZCClientFicha* ficha)
    : ZCCalculadorRun(ficha->GetRegistro()), m_ficha(ficha), m_sucursal(ficha->GetSucursal())
{
    InitClientVariablesSistema();
}

// m_ficha stays null, so paths without an extension give the empty value, while records added as
// extensions still answer.
ZCClientCalculador::ZCClientCalculador(ZCMainSucursalRun* sucursal, const ZCMapObjeto* principal)
    : ZCCalculadorRun(principal, principal), m_sucursal(sucursal)
{
    InitClientVariablesSistema();
}

// The values are 4, 5 and 6. The first two are set once, at construction; the last is worked out
// at each request.
enum { sysUserName = 4, sysCacheClientPath, sysIsAdministrator };

/// Somebody may cease to be one while views keep their evaluators.
const ZCDato& ZCClientCalculador::GetVariableSistema(int n) const
{
    // A reference is returned, so both possible answers have to outlive the call;
    // EsAdministrador() picks between them as index 0 or 1.
    static const ZCDato siNo[] = {ZCDato(0U), ZCDato(1U)};
    return n == sysIsAdministrator && m_sucursal ? siNo[m_sucursal->EsAdministrador()]
                                                 : ZCCalculadorRun::GetVariableSistema(n);
}

void ZCClientCalculador::InitClientVariablesSistema()
{
    // Set before the test for a session, so that it also holds for an evaluator without one.
    m_bLeeFicheros = true;
    if (!m_sucursal)
        return;
    SetVariableSistema(sysUserName, m_sucursal->GetNombreUsuario());
    SetVariableSistema(sysCacheClientPath, m_sucursal->GetPathCache());
}

void ZCClientCalculador::AddFichaExtension(const ZCIdentificadorPrimario& extension, ZCClientFicha* ficha)
{
    // A second record under the same name replaces the first. The pointer is only borrowed.
    m_extensiones[extension] = ficha;
}

ZCClientFicha* ZCClientCalculador::Ficha(const ZCIdentificadorPrimario& ext) const
{
    // QMap::value gives null for an unknown name and, unlike operator[], adds no entry.
    return ext.IsEmpty() ? m_ficha : m_extensiones.value(ext);
}

ZCDato ZCClientCalculador::RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>& argumentos)
{
    return m_sucursal ? ZCProcesadorSinOrigenClient(m_sucursal, funcion).CalculaFuncion(argumentos) : ZCDato();
}

const ZCRegistro* ZCClientCalculador::GetRegistro() const { return m_ficha ? m_ficha->GetRegistro() : nullptr; }
QString ZCClientCalculador::GetIPServidor() const { return m_sucursal ? m_sucursal->GetIPRemota() : QString(); }
QString ZCClientCalculador::GetIPCliente() const { return m_sucursal ? m_sucursal->GetIPLocal() : QString(); }

// Fields. A path that leads nowhere has the empty value.

ZCDato ZCClientCalculador::GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta)
{
    ZCClientFicha* ficha = Ficha(ext);
    // The null pointer keeps a request without a format apart from one with an empty format.
    return ficha ? ficha->LeeParaFormula(*this, ruta, nullptr) : ZCDato();
}

ZCDato ZCClientCalculador::GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta, const QString& formato)
{
    ZCClientFicha* ficha = Ficha(ext);
    return ficha ? ficha->LeeParaFormula(*this, ruta, &formato) : ZCDato();
}

ZCDato ZCClientCalculador::GetCampo(const QString& ruta) { return GetCampo(ZCIdentificadorPrimario(), ruta); }
ZCDato ZCClientCalculador::GetCampo(const QString& ruta, const QString& formato)
{
    return GetCampo(ZCIdentificadorPrimario(), ruta, formato);
}

void ZCClientCalculador::GetCampo(int campo, QString& texto) const
{
    // Cleared first, so that the caller's former text does not pass for the field's when there is
    // no record.
    texto.clear();
    if (m_ficha)
        m_ficha->GetCampo(campo, texto);
}

/// The record behind all links of a path, and the field there; null when a link leads nowhere.
static const ZCFicha* SigueEn(ZCCalculador& calculador, ZCClientFicha* ficha, const QString& ruta, int& campo)
{
    campo = 0;
    const ZCFicha* ultima = ficha ? ficha->Sigue(ruta, campo) : nullptr;
    // A negative position means that the path names no such field, which is an error, unlike a
    // link that leads nowhere. The 0 set above lets a missing record pass this test.
    if (campo < 0)
        calculador.throwErrorCampoInexistente(ruta);
    return ultima;
}

bool ZCClientCalculador::IsEmptyCampoFicha(ZCClientFicha* ficha, const QString& ruta)
{
    int campo = 0;
    const ZCFicha* ultima = SigueEn(*this, ficha, ruta, campo);
    // A link that leads nowhere counts as empty here, and as unchanged in HaCambiadoCampoFicha.
    return !ultima || ultima->IsEmpty(campo);
}

bool ZCClientCalculador::HaCambiadoCampoFicha(ZCClientFicha* ficha, const QString& ruta)
{
    int campo = 0;
    const ZCFicha* ultima = SigueEn(*this, ficha, ruta, campo);
    return ultima && ultima->HaCambiado(campo);
}

bool ZCClientCalculador::IsEmptyCampo(const ZCIdentificadorPrimario& ext, const QString& ruta)
{
    return IsEmptyCampoFicha(Ficha(ext), ruta);
}

bool ZCClientCalculador::HaCambiadoCampo(const ZCIdentificadorPrimario& ext, const QString& ruta)
{
    return HaCambiadoCampoFicha(Ficha(ext), ruta);
}

bool ZCClientCalculador::IsEmptyCampo(const QString& ruta) { return IsEmptyCampoFicha(m_ficha, ruta); }
bool ZCClientCalculador::HaCambiadoCampo(const QString& ruta) { return HaCambiadoCampoFicha(m_ficha, ruta); }

ZCDato ZCClientCalculador::GetOldCampo(int campo)
{
    ZCDato valor;
    if (const ZCRegistro* registro = GetRegistro())
        registro->GetOldCampo(campo, valor);
    return valor;
}

ZCDato ZCClientCalculador::GetOldCampo(const QString& campo)
{
    const ZCRegistro* registro = GetRegistro();
    // Without a record the position is -1, which is not used further: the other GetOldCampo then
    // returns the empty value.
    return GetOldCampo(registro ? registro->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo)) : -1);
}

const ZCMapObjeto* ZCClientCalculador::GetMapTabla(const ZCIdentificadorPrimario& ext)
{
    if (ext.IsEmpty())
        return m_pMOTabla;
    const ZCClientFicha* ficha = Ficha(ext);
    return ficha ? ficha->GetTabla() : nullptr;
}

// Global variables

ZCDato ZCClientCalculador::LeeVariable(const ZCIdentificadorRef& ref, int indice, const QString& nombre)
{
    // Null while nobody keeps such a memory; each call then asks the session. Otherwise a variable
    // is read once and later answered by its name.
    UnaVezPorLlenado::Memoria* memoria = UnaVezPorLlenado::Get();
    if (memoria && memoria->variables.contains(nombre))
        return memoria->variables.value(nombre);
    ZCDato valor;
    if (!m_sucursal || !m_sucursal->LeeVariableGlobal(ref, indice, valor))
        throwErrorVariableInexistente(nombre);
    if (memoria)
        memoria->variables.insert(nombre, valor);
    return valor;
}

ZCDato ZCClientCalculador::GetVariableGlobal(const ZCIdentificadorRef& ref)
{
    return LeeVariable(ref, -1, ref.GetTexto());
}

ZCDato ZCClientCalculador::GetVariableGlobal(const ZCIdentificadorRef& ref, int indice)
{
    // The index is part of the name under which the value is remembered, so elements do not mix:
    // element 3 of V is kept as V[3], apart from V itself.
    const QString nombre = QStringLiteral("%1[%2]").arg(ref.GetTexto()).arg(indice);
    // LeeVariable takes -1 for the whole variable, so an index of -1 in a formula must not get
    // that far.
    if (indice < 0)
        throwErrorVariableInexistente(nombre);
    return LeeVariable(ref, indice, nombre);
}

#include "moc_ZCClientCalculador.cpp"
