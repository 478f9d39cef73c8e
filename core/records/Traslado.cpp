/*
 * Carries a changed code to the records that name it, in four steps that must run in order: Busca,
 * Guarda, Suma, Dispara. Busca collects the records through the old code and writes the new one
 * into copies in memory, going on from each copy whose own code changes by that. Guarda stores
 * these copies and works out the keys that depend on them, Suma brings their masters up to date,
 * and Dispara runs triggers and then saves what belongs to another store. The steps share
 * `m_fichas`, whose records keep their old bytes beside the new, and `m_codigos`, which leads from
 * an old code to its record.
 */
#include "core/records/Traslado.h"

#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/records/LibroDeSumas.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCFicha.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

#include <algorithm>

using Campo = ZCDisenoTabla::Campo;

/// The parents in the code of a record that extends another one follow that one, with the whole code.
static bool EsCodigoDeExtension(const ZCDisenoTabla& diseno, int i)
{
    return GetTipoTabla(diseno.GetTabla()) == ttExtension && diseno.GetPadresCodigo().contains(i);
}

bool ZCTablaRegistros::Traslado::Busca()
{
    m_fichas.push_back(std::make_unique<Ficha>(Ficha{&m_tabla, m_nuevo}));
    m_tomadas.insert({m_tabla.GetTabla(), m_nuevo.GetDir()}, m_fichas.back().get());
    // The list grows while it is walked, as SiguenA appends what it finds, so this goes by index
    // and asks for the size each time. Records that name each other in a circle come to an end,
    // because Toma adds none twice. Those of another store are not followed further.
    for (size_t i = 0; i < m_fichas.size(); ++i)
        if (m_fichas[i]->tabla && !SiguenA(*m_fichas[i]))
            return false;

    // Where it named itself, it does so still. With its code it may name its parents, too, and these may be others now.
    const ZCRegistro& propia = m_fichas.front()->registro;
    ZCRegistro antes = m_nuevo.ComoEra();
    for (int i = 0; i < antes.GetDiseno().NumeroCampos(); ++i) {
        const Campo& campo = antes.GetDiseno().GetCampo(i);
        QByteArray suyo;
        propia.GetCampoBuffer(i, suyo);
        if (campo.enlace == cpMaestro && campo.tablaEnlazada == m_tabla.GetTabla()->GetFullID() &&
            !m_nuevo.HaCambiado(i))
            antes.SetCampoFromBuffer(i, suyo);
    }
    // A link to itself that nobody changed now has the new code on both sides. A record 5 that
    // named itself and becomes 7 says 7 before and after, so that link does not count as changed.
    m_nuevo.SetBufferOnlyNew(propia.GetBuffer());
    m_nuevo.SetBufferOnlyVie(antes.GetBuffer());
    // The first entry is the record itself, which the caller stores. It had to stay until here
    // because Nombra tells it from the others by its place.
    m_fichas.erase(m_fichas.begin());
    m_fichas.erase(std::remove_if(m_fichas.begin(), m_fichas.end(),
                                  [](const auto& ficha) { return !ficha->registro.HaCambiado(); }),
                   m_fichas.end());
    // Its pointers may lead to entries that have just been erased.
    m_tomadas.clear();

    // The records of one table share one ClavesNuevas, so each is checked along with those that
    // move with it and not only against what is stored.
    std::map<ZCTablaRegistros*, ClavesNuevas> claves;
    for (const auto& ficha : m_fichas) {
        if (!ficha->tabla)
            continue;
        ZCRegistro antes = ficha->registro.ComoEra();
        if (const quint16 error = ficha->tabla->ErrorClaveRepetida(ficha->registro, &antes, &claves[ficha->tabla]))
            return m_nuevo.Falla(error);
        if (!ficha->tabla->SumaPorClaves(m_trn, &antes, ficha->registro))
            return m_nuevo.Falla(ficha->registro.GetError());
    }
    return true;
}

bool ZCTablaRegistros::Traslado::SiguenA(const Ficha& maestra)
{
    const ZCDisenoTabla::Puntero diseno = maestra.registro.GetPunteroDiseno();
    if (diseno->GetCampoCodigo() < 0 || !maestra.registro.HaCambiadoConPadres(diseno->GetCampoCodigo()))
        return true;
    // Everything is looked up as it was, since the store still knows the record by its old code.
    ZCRegistro antes = maestra.registro.ComoEra();
    if (!antes.CalcularClaves(diseno->GetIndiceCodigo()))
        return true;
    const QByteArray codigo = antes.GetKeydirArray(diseno->GetIndiceCodigo())->GetClave(0);
    Codigos& codigos = m_codigos[antes.GetTabla()->GetFullID()];
    codigos.diseno = diseno;
    // Guarda needs this later to see that an old link and a new one lead to the same record.
    codigos.antes.insert(codigo, antes.GetDir());
    maestra.tabla->CompruebaDetalles(antes);
    QList<const ZCMapObjeto*> plurales;
    antes.GetTabla()->GetObjetos(moHistorico, plurales);
    // Without plurals or extensions nothing can name the record in a way that is followed here,
    // and no ZCFicha is made.
    const std::unique_ptr<ZCFicha> ficha =
        plurales.isEmpty() && !diseno->TieneExtensiones() ? nullptr : maestra.tabla->CreaFichaDe(antes);
    if (!ficha)
        return true;
    for (const ZCMapObjeto* plural : qAsConst(plurales)) {
        if (EsHistoricoHeredado(plural)) // whose records point to the one that this one extends
            continue;
        ZCTabladir lista;
        const std::unique_ptr<ZCFicha> detalle(ficha->CargarHistorico(plural->GetIdentificador(), lista, false));
        for (unsigned int n = 0; detalle && n < lista.count(); ++n)
            if (Ficha* suya = Toma(*detalle, lista.at(n)))
                Nombra(*suya, maestra, codigo);
    }
    return !diseno->TieneExtensiones() || SiguenExtensiones(maestra, *ficha);
}

bool ZCTablaRegistros::Traslado::SiguenExtensiones(const Ficha& maestra, ZCFicha& antes)
{
    ZCRegistro despues(maestra.registro);
    // With old and new bytes alike, `ahora` finds what already extends the new code, while `antes`
    // finds what extends the old one.
    despues.IgualaBuffers(); // as if it had the new code already
    const std::unique_ptr<ZCFicha> ahora = maestra.tabla->CreaFichaDe(despues);
    for (int i = 0; i < despues.GetDiseno().NumeroCampos(); ++i) {
        const Campo& campo = despues.GetDiseno().GetCampo(i);
        ZCFicha* suya = campo.enlace == cpMaestroExtension ? antes.TicarMaestro(campo.id) : nullptr;
        const ZCFicha* otra = suya ? ahora->TicarMaestro(campo.id) : nullptr;
        // The extension goes along if the new code leads to none, or to this same one. If it leads
        // to a different record, the change is refused, unless that record belongs to this
        // transaction.
        if (suya && (!otra || otra->GetRegistro()->GetDir() == suya->GetRegistro()->GetDir())) {
            if (Ficha* sigue = Toma(*suya, suya->GetRegistro()->GetDir()))
                ZCFicha::CampoToRegistroMaestro(despues, i, sigue->registro);
        } else if (otra && !maestra.tabla->EsDeEstaTransaccion(*otra->GetRegistro())) {
            QString tabla;
            otra->GetTabla()->GetFullDescriptor(tabla);
            SendMensajeError(
                QCoreApplication::translate("ZCTablaRegistros", "El código nuevo ya lo tiene una ficha de %1.")
                    .arg(tabla));
            return m_nuevo.Falla(ErrorZatp::errorCodigoYaExiste);
        }
    }
    return true;
}

ZCTablaRegistros::Traslado::Ficha* ZCTablaRegistros::Traslado::Toma(ZCFicha& ficha, zdir n)
{
    const ZCMapObjeto* tabla = ficha.GetTabla();
    // A record reached in two ways is locked once, and both ways write to the same copy. When it
    // cannot be read, null stays in the table and the next call tries again.
    Ficha*& tomada = m_tomadas[{tabla, n}];
    if (!tomada && ficha.LockLeer(n, m_trn)) {
        ZCTablaRegistros* suya = tabla == m_tabla.GetTabla() ? &m_tabla : m_tabla.TablaDe(tabla->GetFullID());
        // The entries are held by pointer, so their addresses stay good in `m_tomadas` and with
        // callers while the vector grows.
        m_fichas.push_back(std::make_unique<Ficha>(Ficha{suya, *ficha.GetRegistro()}));
        tomada = m_fichas.back().get();
    }
    return tomada;
}

void ZCTablaRegistros::Traslado::Nombra(Ficha& ficha, const Ficha& maestra, const QByteArray& codigo) const
{
    const ZCDisenoTabla& diseno = ficha.registro.GetDiseno();
    const ZCIdentificadorRef tabla = maestra.registro.GetTabla()->GetFullID();
    // The first one may be given another master of its own table with the new code.
    const bool esLaPrimera = &ficha == m_fichas.front().get();
    // The old words are compared with the old code, so a record with several links to follow is
    // still recognised after the first has been rewritten.
    const ZCRegistro dice = esLaPrimera ? m_nuevo : ficha.registro.ComoEra();
    for (int i = 0; i < diseno.NumeroCampos(); ++i)
        if (diseno.GetCampo(i).enlace == cpMaestro && diseno.GetCampo(i).tablaEnlazada == tabla && !dice.IsEmpty(i) &&
            !EsCodigoDeExtension(diseno, i) &&
            GetClaveDelMaestro(dice, i, maestra.registro.GetPunteroDiseno()) == codigo)
            ZCFicha::RegistroMaestroToCampo(maestra.registro, i, ficha.registro);
}

bool ZCTablaRegistros::Traslado::Guarda()
{
    // All are stored before any key is worked out or any master is checked, as both may read
    // another record of this same move.
    for (const auto& ficha : m_fichas) {
        if (!ficha->tabla)
            continue;
        ZCRegistro antes = ficha->registro.ComoEra();
        if (!ficha->tabla->Reemplaza(antes, ficha->registro))
            return m_nuevo.Falla(ErrorZatp::errorFichaInexistente);
    }
    // The function holds a pointer to this object, which therefore has to outlive its use.
    LibroDeSumas::SigueA([this](const ZCRegistro& antes, int i) { return GetMaestroDeAntes(antes, i); });
    // Who goes with a record to another parent may have come to others of that one's.
    const bool otroPadre = !m_fichas.empty() && m_tabla.CambiaAscendiente(m_nuevo);
    return std::all_of(m_fichas.cbegin(), m_fichas.cend(), [&](const auto& ficha) {
        // LlevaClaves comes first, so that the masters are checked with the final keys.
        return !ficha->tabla ||
               (LlevaClaves(*ficha) && (!otroPadre || ficha->tabla->CompruebaMaestros(ficha->registro, false) ||
                                        m_nuevo.Falla(ficha->registro.GetError())));
    });
}

/// A key that other links are made of has changed with the code.
bool ZCTablaRegistros::Traslado::LlevaClaves(Ficha& ficha)
{
    const ZCDisenoTabla& diseno = ficha.registro.GetDiseno();
    QVector<int> claves;
    for (int i = 0; i < diseno.NumeroCampos(); ++i)
        for (const ZCDisenoTabla::Dependiente& d : diseno.GetCampo(i).dependientes)
            if (d.efectos & ZCDisenoTabla::calculaClave && ficha.registro.HaCambiado(i) && !claves.contains(d.campo))
                claves.append(d.campo);
    const std::unique_ptr<ZCFicha> lee = claves.isEmpty() ? nullptr : ficha.tabla->CreaFichaDe(ficha.registro);
    if (!lee)
        return true;
    // This is what Guarda has just stored, and so what the second Reemplaza has to find. The old
    // bytes inside `ficha.registro` are from before the move and would not match.
    ZCRegistro antes(ficha.registro);
    for (const int i : qAsConst(claves)) {
        QByteArray clave;
        // A key that cannot be worked out leaves the field as it was.
        if (lee->CalcularCampoPunteroIndirecto(i, clave))
            ficha.registro.SetCampoFromBuffer(i, clave);
    }
    if (ficha.registro == antes)
        return true;
    if (const quint16 error = ficha.tabla->ErrorClaveRepetida(ficha.registro, &antes))
        return m_nuevo.Falla(error);
    return ficha.tabla->Reemplaza(antes, ficha.registro);
}

bool ZCTablaRegistros::Traslado::Suma()
{
    // It stops at the first that fails, and passes that record's error on to the new one, where
    // the caller looks for it.
    return std::all_of(m_fichas.cbegin(), m_fichas.cend(), [this](const auto& ficha) {
        return !ficha->tabla ||
               ficha->tabla->ActualizaMaestros(m_trn, ficha->registro.GetDir(), ficha->registro, true) ||
               m_nuevo.Falla(ficha->registro.GetError());
    });
}

bool ZCTablaRegistros::Traslado::Dispara()
{
    for (const auto& ficha : m_fichas) {
        const ZCMapObjeto* tabla = ficha->registro.GetTabla();
        if (!m_dispara || !ficha->tabla ||
            (!GetTriggerTabla(tabla, trgModificacionAnterior) && !GetTriggerTabla(tabla, trgModificacionInterno) &&
             !GetTriggerTabla(tabla, trgModificacionPosterior)))
            continue;
        ZCRegistro ahora(ficha->registro.GetPunteroDiseno());
        // Each is read again just before its turn, because the trigger of an earlier one may have
        // changed or deleted it. One that is gone is passed over.
        if (ficha->tabla->LeeAlmacenado(ficha->registro.GetDir(), ahora) &&
            !ficha->tabla->ModificarRegistro(m_trn, &ahora))
            return m_nuevo.Falla(ahora.GetError());
    }
    // This runs with or without `m_dispara`, since it is here and not in Guarda that records of
    // another store are written.
    for (const auto& ficha : m_fichas) {
        const std::unique_ptr<ZCFicha> suya =
            ficha->tabla ? nullptr : m_tabla.CreaFicha(ficha->registro.GetTabla()->GetFullID());
        if (!suya || !suya->LockLeer(ficha->registro.GetDir(), m_trn))
            continue;
        // The record is read anew under lock, and the changes are merged with what it holds now
        // before it is saved.
        MezclaCambios(ficha->registro, *suya->GetRegistro());
        *suya->GetRegistro() = ficha->registro;
        if (!suya->Modificar(m_trn))
            return m_nuevo.Falla(suya->GetRegistro()->GetError());
    }
    return true;
}

QByteArray ZCTablaRegistros::Traslado::GetClaveDelMaestro(const ZCRegistro& registro, int i,
                                                          const ZCDisenoTabla::Puntero& maestro) const
{
    QByteArray dice;
    registro.GetCampoBuffer(i, dice);
    // The key depends on the parents as well as on the field, so their bytes belong to what is
    // remembered. Two records that say 3 under different parents do not share a key.
    for (const int padre : registro.GetDiseno().GetCampo(i).ascendientes) {
        QByteArray suyo;
        registro.GetCampoBuffer(padre, suyo);
        dice += suyo;
    }
    // Only the last result is kept, which is enough while record after record names the same
    // master in the same words.
    if (m_clave.campo != i || m_clave.dice != dice || m_clave.maestro != maestro ||
        m_clave.diseno != registro.GetPunteroDiseno())
        m_clave = {registro.GetPunteroDiseno(), maestro, i, dice, ZCFicha::GetClaveDelMaestro(registro, i, maestro)};
    return m_clave.clave;
}

zdir ZCTablaRegistros::Traslado::GetMaestroDeAntes(const ZCRegistro& antes, int i) const
{
    const Campo& campo = antes.GetDiseno().GetCampo(i);
    const auto codigos = campo.enlace == cpMaestro ? m_codigos.find(campo.tablaEnlazada) : m_codigos.cend();
    // A field that is no cpMaestro, a table where no code has changed, an empty link and an
    // unknown key all give 0.
    return codigos == m_codigos.cend() || antes.IsEmpty(i)
               ? 0
               : codigos->second.antes.value(GetClaveDelMaestro(antes, i, codigos->second.diseno));
}
