/*
 * Keeps for the link fields of a record the records they lead to, and passes codes and keys
 * between the two. The masters lie in m_maestros by field id, where an external one, which belongs
 * to somebody else, goes before the own one that GetFichaMaestro creates on first use.
 * CampoToRegistroMaestro and RegistroMaestroToCampo carry the code one way and the other, and
 * CheckAllFichasMaestros empties own masters that no longer match their field. A new master with
 * initial contents is marked as tecleada and survives this until it is stored or forgotten.
 * Extension records are found, added and deleted by the same means.
 */
#include "core/records/ZCFicha.h"

#include "core/formula/ZCCalculador.h"
#include "core/records/Claves.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>
#include <cstring>

// The masters that a record keeps, one for each link field, and the keys that pass between the two.

using Campo = ZCDisenoTabla::Campo;

namespace {

// Alike means that the bytes of one can stand in the other: two numbers of length 8, one with 2
// decimals and one with 3, are not.
bool SonCamposIguales(const Campo& a, const Campo& b)
{
    return a.tipo == b.tipo && a.longitud == b.longitud && a.decimales == b.decimales && a.signo == b.signo;
}

/// Byte for byte where the fields are alike, so that an empty number stays one.
void CopiaCampo(const ZCRegistro& de, int i, ZCRegistro& a, int j)
{
    const Campo* origen = de.GetDiseno().BuscaCampo(i);
    const Campo* destino = a.GetDiseno().BuscaCampo(j);
    if (!origen || !destino)
        return;
    if (SonCamposIguales(*origen, *destino)) {
        QByteArray bytes;
        de.GetCampoBuffer(i, bytes);
        a.SetCampoFromBuffer(j, bytes);
    } else {
        a.SetCampo(j, de.GetCampo(i));
    }
}

// Fields that are alike are compared by their bytes, others by value, so that a code may match
// across different lengths. A field that does not exist matches nothing.
bool DicenLoMismo(const ZCRegistro& a, int i, const ZCRegistro& b, int j)
{
    const Campo* uno = a.GetDiseno().BuscaCampo(i);
    const Campo* otro = b.GetDiseno().BuscaCampo(j);
    if (!uno || !otro)
        return false;
    if (SonCamposIguales(*uno, *otro))
        return !std::memcmp(a.GetBytes(i, *uno), b.GetBytes(j, *otro), size_t(uno->longitud));
    return a.GetCampo(i) == b.GetCampo(j);
}

} // namespace

// The record comes as it was created, with nothing read into it: that is for TicarMaestro. An
// entry may hold neither record, after an external one was taken away, and then an own one is
// created too.
ZCFicha* ZCFicha::GetFichaMaestro(const ZCIdentificadorPrimario& id)
{
    const auto hay = m_maestros.find(id);
    if (hay != m_maestros.end()) {
        if (hay->second.externa)
            return hay->second.externa;
        if (hay->second.propia)
            return hay->second.propia.get();
    }
    const Campo* campo = BuscaCampo(PosicionCampo(id));
    if (!campo || campo->enlace == cpNinguno || campo->enlace == cpEstatica)
        return nullptr;
    // The new record is owned here from the start. A failure leaves no entry in the map, so the
    // next call tries again.
    std::unique_ptr<ZCFicha> nueva(CrearFichaMaestro(id));
    return nueva ? (m_maestros[id].propia = std::move(nueva)).get() : nullptr;
}

bool ZCFicha::EsMaestroExterno(const ZCIdentificadorPrimario& campo) const
{
    const auto maestro = m_maestros.find(campo);
    return maestro != m_maestros.end() && maestro->second.externa;
}

// The mark alone is not enough: once the record has a number it is a stored one. With the mark
// there is an own record, as it is set on no other.
bool ZCFicha::EsMaestroTecleado(const ZCIdentificadorPrimario& campo) const
{
    const auto maestro = m_maestros.find(campo);
    return maestro != m_maestros.end() && !maestro->second.externa && maestro->second.tecleada &&
           !maestro->second.propia->GetRegistro()->GetDir();
}

void ZCFicha::OlvidaMaestroTecleado(const ZCIdentificadorPrimario& campo)
{
    const auto maestro = m_maestros.find(campo);
    if (maestro != m_maestros.end())
        maestro->second.tecleada = false;
}

// External masters and new ones being filled in stay as they are. To empty one of the latter,
// OlvidaMaestroTecleado has to come first.
void ZCFicha::InitFichaMaestro(const ZCIdentificadorPrimario& campo)
{
    const auto maestro = m_maestros.find(campo);
    if (maestro == m_maestros.end() || !maestro->second.propia || maestro->second.externa || EsMaestroTecleado(campo))
        return;
    // The mark may still be on for a record that has a number. Left so, the emptied record could
    // pass for one being filled in.
    maestro->second.tecleada = false;
    maestro->second.propia->Init();
}

// The pointer is not owned, so the caller keeps the record alive while it is set. The own master
// stays beneath it and counts again when null is given.
void ZCFicha::InitFichaMaestroExterna(const ZCIdentificadorPrimario& campo, ZCFicha* ficha)
{
    m_maestros[campo].externa = ficha;
}

// To be called after the fields have changed. Nothing is read here, and no entry is added to the
// map while it is walked.
void ZCFicha::CheckAllFichasMaestros()
{
    for (auto& [campo, maestro] : m_maestros)
        if (maestro.propia && !EsFichaMaestroDelCampo(PosicionCampo(campo), maestro.propia.get()))
            InitFichaMaestro(campo);
}

void ZCFicha::InitAllFichasMaestros()
{
    for (const auto& maestro : m_maestros)
        InitFichaMaestro(maestro.first);
}

// Pairs of a field here and its field in the master, the parents first and the code last, on which
// callers rely. With ascendants 2 and 3 for field 5, and a master whose code 2 has the parents 0
// and 1, they are (2,0), (3,1), (5,2). An extension shares the record's own code, so that one
// takes the place of the link. If the numbers of parents differ, the code goes alone.
QVector<QPair<int, int>> ZCFicha::CamposDelCodigo(const ZCDisenoTabla& diseno, int i, const ZCDisenoTabla& maestro)
{
    const bool extiende = diseno.GetCampo(i).enlace == cpMaestroExtension;
    const QVector<int>& padres = extiende ? diseno.GetPadresCodigo() : diseno.GetCampo(i).ascendientes;
    const QVector<int>& suyos = maestro.GetPadresCodigo();
    QVector<QPair<int, int>> campos;
    for (int j = 0; padres.size() == suyos.size() && j < padres.size(); ++j)
        campos.append({padres.at(j), suyos.at(j)});
    campos.append({extiende ? diseno.GetCampoCodigo() : i, maestro.GetCampoCodigo()});
    return campos;
}

// The record as it was read, when it is a stored one whose code or a parent of it has changed
// since; null otherwise.
std::unique_ptr<ZCRegistro> ZCFicha::GetConOtroCodigo() const
{
    const ZCRegistro& registro = *GetRegistro();
    const int codigo = registro.GetDiseno().GetCampoCodigo();
    return registro.GetDir() && codigo >= 0 && registro.HaCambiadoConPadres(codigo)
               ? std::make_unique<ZCRegistro>(registro.ComoEra())
               : nullptr;
}

// For stored extensions that are held here when the code of this record changes; the others are
// skipped.
void ZCFicha::LlevaExtensionesAlCodigo()
{
    for (auto& [id, maestro] : m_maestros) {
        const int i = PosicionCampo(id);
        const Campo* campo = BuscaCampo(i);
        if (!campo || campo->enlace != cpMaestroExtension || !maestro.propia ||
            !maestro.propia->GetRegistro()->GetDir())
            continue;
        ZCRegistro& suyo = *maestro.propia->GetRegistro();
        // The new code goes into both the extension as it was and as it is now. Between the two it
        // then makes no difference, while other changes that wait to be written still do.
        ZCRegistro leido = suyo.ComoEra();
        CampoToRegistroMaestro(*GetRegistro(), i, leido);
        CampoToRegistroMaestro(*GetRegistro(), i, suyo);
        suyo.SetBufferOnlyVie(leido.GetBuffer());
    }
}

// Whether the record is the one that the field designates by what both hold now. An external
// master is so without any comparison.
bool ZCFicha::EsFichaMaestroDelCampo(int i, ZCFicha* maestro)
{
    const Campo* campo = BuscaCampo(i);
    if (!campo || !maestro || !maestro->GetRegistro())
        return false;
    const auto externo = m_maestros.find(campo->id);
    if (externo != m_maestros.end() && externo->second.externa == maestro)
        return true;
    const ZCRegistro& suyo = *maestro->GetRegistro();
    if (campo->enlace == cpMaestro || campo->enlace == cpMaestroExtension) {
        const auto campos = CamposDelCodigo(GetRegistro()->GetDiseno(), i, suyo.GetDiseno());
        const auto esDe = [&](const ZCRegistro& registro) {
            // An empty code is that of no record, but for one that is being filled in.
            if (registro.IsEmpty(campos.constLast().first) && !EsMaestroTecleado(campo->id))
                return false;
            return std::all_of(campos.cbegin(), campos.cend(), [&](const QPair<int, int>& par) {
                return DicenLoMismo(registro, par.first, suyo, par.second);
            });
        };
        // Until a new code is stored, the extension may still bear the old one. With a code
        // changed from 10 to 20, an extension of either is accepted.
        const auto guardada = campo->enlace == cpMaestroExtension ? GetConOtroCodigo() : nullptr;
        return (guardada && esDe(*guardada)) || esDe(*GetRegistro());
    }
    if (campo->enlace != cpIndirectoReal && campo->enlace != cpIndirectoVirtual)
        return false;
    QByteArray clave;
    GetCampoBuffer(i, clave);
    const int k = suyo.GetDiseno().PosicionIndice(campo->indice);
    // The shorter length decides: a field of 12 bytes against keys of 10 compares 10. With nothing
    // to compare the answer is no.
    const int n = std::min(clave.size(), suyo.GetKeylenIndice(k));
    // An empty key is that of no record but a stored one: a master without values has it too.
    const bool vacia = std::all_of(clave.cbegin(), clave.cend(), [](char c) { return !c; });
    // CalcularClaves has to come before the key is taken: it fills the array, and without a key
    // there is no first one to read.
    return n && (suyo.GetDir() || !vacia) && maestro->GetRegistro()->CalcularClaves(k) &&
           !std::memcmp(clave.constData(), maestro->GetRegistro()->GetKeydirArray(k)->at(0), size_t(n));
}

// Writes the fields of the code and nothing else, and searches for nothing. Links by key are left
// out, as they hold no code to copy.
void ZCFicha::CampoToRegistroMaestro(const ZCRegistro& registro, int i, ZCRegistro& maestro)
{
    const Campo* campo = registro.GetDiseno().BuscaCampo(i);
    if (!campo || (campo->enlace != cpMaestro && campo->enlace != cpMaestroExtension))
        return;
    for (const QPair<int, int>& par : CamposDelCodigo(registro.GetDiseno(), i, maestro.GetDiseno()))
        CopiaCampo(registro, par.first, maestro, par.second);
}

// The key is computed by a blank record of the master's table that takes the code, so it has the
// form of that table's index. Empty when that record yields no key.
QByteArray ZCFicha::GetClaveDelMaestro(const ZCRegistro& registro, int i, const ZCDisenoTabla::Puntero& maestro)
{
    ZCRegistro buscado(maestro);
    CampoToRegistroMaestro(registro, i, buscado);
    const int codigo = maestro->GetIndiceCodigo();
    return buscado.CalcularClaves(codigo) ? buscado.GetKeydirArray(codigo)->GetClave(0) : QByteArray();
}

// An external master is somebody else's and is not written to.
void ZCFicha::CampoToFichaMaestro(int i)
{
    const Campo* campo = BuscaCampo(i);
    ZCFicha* maestro = campo && !EsMaestroExterno(campo->id) ? GetFichaMaestro(campo->id) : nullptr;
    if (maestro && maestro->GetRegistro())
        CampoToRegistroMaestro(*GetRegistro(), i, *maestro->GetRegistro());
}

// Returns the positions of the fields written, parents included, so that the caller can follow up
// each of them. The kind of link is for the caller to check.
QVector<int> ZCFicha::RegistroMaestroToCampo(const ZCRegistro& maestro, int i, ZCRegistro& registro)
{
    QVector<int> escritos;
    for (const QPair<int, int>& par : CamposDelCodigo(registro.GetDiseno(), i, maestro.GetDiseno())) {
        CopiaCampo(maestro, par.second, registro, par.first);
        escritos.append(par.first);
    }
    return escritos;
}

void ZCFicha::FichaMaestroToCampo(int i)
{
    const Campo* campo = BuscaCampo(i);
    ZCFicha* maestro = campo ? GetFichaMaestro(campo->id) : nullptr;
    if (!maestro || !maestro->GetRegistro())
        return;
    ZCRegistro& suyo = *maestro->GetRegistro();
    QVector<int> cambiados;
    if (campo->enlace == cpMaestro) {
        cambiados = RegistroMaestroToCampo(suyo, i, *GetRegistro());
    } else if (campo->enlace == cpIndirectoReal) {
        // Such a link holds the first key of the master in the linked index, or an empty buffer
        // when the master has none there.
        const int k = suyo.GetDiseno().PosicionIndice(campo->indice);
        GetRegistro()->SetCampoFromBuffer(i,
                                          suyo.CalcularClaves(k) ? suyo.GetKeydirArray(k)->GetClave(0) : QByteArray());
        cambiados.append(i);
    }
    // For other kinds of link nothing has been written, and the list is empty.
    Sigue(cambiados);
}

// Computes the key without writing it into the field. The values stand in the order of the
// formulas, which has to be that of the parts of the index. False when the field has no formulas,
// or its table or index is not found.
bool ZCFicha::CalcularCampoPunteroIndirecto(int i, QByteArray& clave)
{
    const Campo* campo = BuscaCampo(i);
    const ZCMapObjeto* tabla =
        campo && !campo->resolucion.isEmpty() ? GetEstibador()->GetObjeto(moTabla, campo->tablaEnlazada) : nullptr;
    if (!tabla)
        return false;
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    const ZCDisenoIndice* indice = diseno->BuscaIndice(campo->indice);
    if (!indice)
        return false;
    QList<ZCDato> valores;
    for (const ZCFormula& formula : campo->resolucion)
        valores.append(GetCalculador()->Calcular(formula));
    CalcularBufferClave(*indice, valores, clave, modoBusDesde);
    return true;
}

void ZCFicha::SetMaestro(int i, ZCFicha* maestro)
{
    const Campo* campo = BuscaCampo(i);
    if (!campo)
        return;
    const ZCIdentificadorPrimario id = campo->id;
    ZCFicha* suyo = GetFichaMaestro(id);
    // Before InitFichaMaestro, which would otherwise leave a master that is being filled in
    // untouched.
    OlvidaMaestroTecleado(id);
    if (!maestro) {
        InitFichaMaestro(id);
        GetRegistro()->ClearCampo(i);
        OnChangeCampo(i);
    } else if (suyo) {
        // An external master is not overwritten; the field is then filled from that one, as
        // GetFichaMaestro prefers it.
        if (!EsMaestroExterno(id))
            suyo->CopyFrom(maestro);
        FichaMaestroToCampo(i);
    }
}

// Takes the first field that links to the master's table as a plain master: with two such fields
// the second stays as it is. True tells that there is one.
bool ZCFicha::InducirMaestro(ZCFicha* maestro)
{
    if (!GetRegistro() || !maestro || !maestro->GetTabla())
        return false;
    const ZCIdentificadorRef tabla = maestro->GetTabla()->GetFullID();
    const ZCDisenoTabla::Puntero diseno = GetRegistro()->GetPunteroDiseno();
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        if (diseno->GetCampo(i).enlace == cpMaestro && diseno->GetCampo(i).tablaEnlazada == tabla) {
            SetMaestro(i, maestro);
            return true;
        }
    }
    return false;
}

// For a link whose record may not exist yet: gives the stored one, or else a new one with its
// initial contents.
ZCFicha* ZCFicha::TicarMaestroOrInitContenidosMaestro(const ZCIdentificadorPrimario& campo)
{
    if (ZCFicha* maestro = TicarMaestro(campo))
        return maestro;
    ZCFicha* maestro = GetFichaMaestro(campo);
    // A second call must not wipe what has been put into the new record since the first.
    if (!maestro || EsMaestroTecleado(campo) || EsMaestroExterno(campo))
        return maestro;
    maestro->Init();
    const int i = PosicionCampo(campo);
    if (BuscaCampo(i)->enlace == cpMaestroExtension) { // its initial contents may read what it extends
        CampoToFichaMaestro(i);
        // This record owns the extension, so the bare pointer to it does not outlive it.
        maestro->InitFichaMaestroExterna(ZCIdentificadorPrimario("ID"), this);
    }
    maestro->CalculaContenidos(true);
    // After the initial contents, so that they do not count as changes.
    maestro->GetRegistro()->IgualaBuffers();
    m_maestros[campo].tecleada = true;
    return maestro;
}

// Records of extension tables

ZCIdentificadorPrimario ZCFicha::GetIdCampoPunteroParaTablaExtension(const ZCIdentificadorRef& tabla)
{
    // From the last field to the first, so the last of several links to the table is taken.
    // Without a record the loop does not start.
    for (int i = GetRegistro() ? GetRegistro()->GetDiseno().NumeroCampos() - 1 : -1; i >= 0; --i)
        if (BuscaCampo(i)->enlace == cpMaestroExtension && BuscaCampo(i)->tablaEnlazada == tabla)
            return BuscaCampo(i)->id;
    return {};
}

ZCFicha* ZCFicha::GetFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla)
{
    const ZCIdentificadorPrimario campo = GetIdCampoPunteroParaTablaExtension(tabla);
    return campo.IsEmpty() ? nullptr : TicarMaestro(campo);
}

ZCFicha* ZCFicha::GetLockFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla, unsigned int trn)
{
    const ZCIdentificadorPrimario campo = GetIdCampoPunteroParaTablaExtension(tabla);
    return campo.IsEmpty() ? nullptr : LockTicarMaestro(campo, trn);
}

// Null when the table is no extension of this one, the link is empty, the extension is stored
// already or adding it fails.
ZCFicha* ZCFicha::AltaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla, unsigned int trn)
{
    const ZCIdentificadorPrimario campo = GetIdCampoPunteroParaTablaExtension(tabla);
    if (campo.IsEmpty() || IsEmpty(PosicionCampo(campo)))
        return nullptr;
    ZCFicha* ficha = TicarMaestroOrInitContenidosMaestro(campo);
    if (!ficha || ficha->GetRegistro()->GetDir())
        return nullptr;
    // The new record may have been prepared earlier, under another code, so it takes the present
    // one just before it is stored.
    CampoToFichaMaestro(PosicionCampo(campo));
    if (!ficha->Agregar(trn))
        return nullptr;
    OlvidaMaestroTecleado(campo);
    return ficha;
}

bool ZCFicha::BajaFichaExtensionParaTablaExtension(const ZCIdentificadorRef& tabla, unsigned int trn)
{
    ZCFicha* ficha = GetLockFichaExtensionParaTablaExtension(tabla, trn);
    if (!ficha || !ficha->Eliminar(trn))
        return false;
    // The master kept here would otherwise go on showing the deleted record.
    ficha->Init();
    return true;
}
