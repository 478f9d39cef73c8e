/*
 * Keeps the fields that a record adds to or sets in others in step when either side changes.
 * ActualizaMaestros compares the version of a record that its masters have counted, kept in
 * LibroDeSumas, with the stored one, and sends both through ActualizaMaestro to ActualizaCampos,
 * which computes and applies the components. SumaPorClaves works from the other side: when a
 * record gains or changes a key, SumaPorClave gathers those that name it and uses the same
 * ActualizaCampos. Sums pile up in SumasDeMaestro and must fit before they are accepted. The
 * remaining methods find records that name a code and delete extensions.
 */
#include "core/records/ZCTablaRegistros.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Historico.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/AportesPorClave.h"
#include "core/records/LibroDeSumas.h"
#include "core/records/Mezcla.h"
#include "core/records/NombraFicha.h"
#include "core/records/Totales.h"
#include "core/records/Traslado.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/MotivoDeRegla.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QScopedValueRollback>

#include <algorithm>
#include <map>
#include <set>

// What a change of a record does to the records it points to, and to those that point to it.

using Campo = ZCDisenoTabla::Campo;

namespace {

// A formula counts as changed if a field that it reads has another value, or if one of the fields
// in its ascendientes has. An empty formula reads nothing.
bool LeeCambiado(const ZCFormula& formula, const ZCRegistro& registro)
{
    if (formula.isEmpty())
        return false;
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const auto cambiado = [&registro](int i) { return registro.HaCambiadoValor(i); };
    const QList<ZCIdentificadorPrimario> campos = formula.GetCampos();
    return std::any_of(campos.cbegin(), campos.cend(), [&](const ZCIdentificadorPrimario& campo) {
        const int i = diseno.PosicionCampo(campo);
        // The repair no. 1 of another vehicle is another one.
        const QVector<int> padres = i < 0 ? QVector<int>() : diseno.GetCampo(i).ascendientes;
        return cambiado(i) || std::any_of(padres.cbegin(), padres.cend(), cambiado);
    });
}

// One changed field in the value or the condition of a single component is enough to work out the
// whole update again. ActualizaMaestros relies on this to leave a master unlocked when the link
// stays and no formula reads what was edited.
bool CambiaActualizacion(const ZCMapObjeto* actualizacion, const ZCRegistro& registro)
{
    for (int c = 0; c < NumeroComponentesActualizacion(actualizacion); ++c) {
        const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
        if (LeeCambiado(GetFormulaValorComponenteActualizacion(componente), registro) ||
            LeeCambiado(GetCondicionComponenteActualizacion(componente), registro))
            return true;
    }
    return false;
}

/// Adds a value to a field, or takes it away; false for a type that cannot be added to.
bool Acumula(SumasDeMaestro& sumas, ZCRegistro& registro, int i, const ZCDecimal& valor, bool deshacer)
{
    // Numeric sums go through SumasDeMaestro, so one that is too big is not refused here but
    // later, by CabenLasSumas. Other types are added straight into the field, with the sign turned
    // when undoing.
    const Campo& campo = registro.GetDiseno().GetCampo(i);
    if (campo.tipo == tcNumerico) {
        sumas.Acumula(registro, i, valor, deshacer);
        return true;
    }
    const ZCDecimal aporte = GetAporte(campo, valor);
    ZCDato dato = registro.GetCampo(i);
    if (!SumaAporte(campo, dato, deshacer ? -aporte : aporte))
        return false;
    registro.SetCampo(i, dato);
    return true;
}

/// As the field holds it.
QByteArray ComoSeGuarda(ZCRegistro maestro, int i, const ZCDato& valor)
{
    // The record comes by value, so the master itself is not touched. Reading the value back from
    // the buffer gives the bytes that the field would keep, and ActualizaCampos can compare them
    // with those already there.
    QByteArray bytes;
    maestro.SetCampo(i, valor);
    maestro.GetCampoBuffer(i, bytes);
    return bytes;
}

/// The record gives its master nothing: a line of a draft need not lock the article for everybody else. What cannot be
/// computed is told later, by whoever writes it.
bool NadaAporta(const ZCMapObjeto* actualizacion, ZCFicha& ficha, bool quita)
{
    ZCCalculador* calculador = ficha.GetCalculador();
    const QScopedValueRollback<bool> calla(calculador->m_callaErrores, true);
    // A formula that fails does not count as zero. The answer is then false, the master is looked
    // up, and ActualizaCampos computes the formula again and tells the error.
    const auto esCero = [calculador](const ZCFormula& formula) {
        return calculador->Calcular(formula).GetValor().IsZero() && calculador->GetUltimoError().isEmpty();
    };
    for (int c = 0; c < NumeroComponentesActualizacion(actualizacion); ++c) {
        const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
        const ZCFormula& condicion = GetCondicionComponenteActualizacion(componente);
        // A component matters unless its condition gives zero. One that sets a value matters
        // whenever the record is put, even if it sets 0, and not when it is taken away; one that
        // adds matters unless its value is 0.
        if ((condicion.isEmpty() || !esCero(condicion)) &&
            (GetModoComponenteActualizacion(componente) == actValorAbsoluto
                 ? !quita
                 : !esCero(GetFormulaValorComponenteActualizacion(componente))))
            return false;
    }
    return true;
}

/// How many masters, each of the one before, are being changed on this thread.
thread_local int actualizando = 0;

} // namespace

// The ficha gets the address of the caller's record, not a record of its own, so keep the record
// alive for as long as the ficha is used.
std::unique_ptr<ZCFicha> ZCTablaRegistros::CreaFichaDe(ZCRegistro& registro)
{
    std::unique_ptr<ZCFicha> ficha = CreaFicha(GetTabla()->GetFullID());
    if (ficha)
        ficha->SetRegistroExterno(&registro);
    return ficha;
}

// Takes the contributions of quita out of the master and then puts in those of pone; either may be
// null. The changes stay in the master's record, and writing it is left to the caller. The flag
// cambiado is only raised here, so it must come in as false. The answer is false only when a
// formula fails, and its message has been sent by then.
bool ZCTablaRegistros::ActualizaCampos(const ZCMapObjeto* actualizacion, ZCFicha* quita, ZCFicha* pone, bool sigue,
                                       ZCFicha& maestro, SumasDeMaestro& sumas, bool& cambiado) const
{
    const ZCRegistro& suyo = *maestro.GetRegistro();
    const auto calcula = [](const ZCFormula& formula, const ZCMapObjeto* componente, ZCFicha& ficha, ZCDato& valor) {
        // The calculator is silenced so that the error is told once, by the message below, which
        // also knows the component.
        ZCCalculador* calculador = ficha.GetCalculador();
        const QScopedValueRollback<bool> calla(calculador->m_callaErrores, true);
        valor = calculador->Calcular(formula);
        if (calculador->GetUltimoError().isEmpty())
            return true;
        SendMensajeError(calculador->GetErrorDe(formula, componente));
        return false;
    };
    QHash<int, QByteArray> decia; // by component that sets its field: what the record said before
    const auto actualiza = [&](int c, ZCFicha& ficha, bool deshacer) {
        const ZCMapObjeto* componente = GetComponenteActualizacion(actualizacion, c);
        const ZCFormula& condicion = GetCondicionComponenteActualizacion(componente);
        ZCDato valor;
        if (!condicion.isEmpty() && !calcula(condicion, componente, ficha, valor))
            return false;
        const int i = suyo.GetDiseno().PosicionCampo(GetIDCampoComponenteActualizacion(componente));
        // None of these is a failure: a condition that gives zero, a field that the master does
        // not have or that is itself a formula, and a field in traidos, whose value came with the
        // record and would otherwise be added to.
        if ((!condicion.isEmpty() && valor.GetValor().IsZero()) || i < 0 || suyo.GetDiseno().GetCampo(i).EsFormula() ||
            sumas.traidos.contains(i))
            return true;
        if (!calcula(GetFormulaValorComponenteActualizacion(componente), componente, ficha, valor))
            return false;
        if (GetModoComponenteActualizacion(componente) == actValorAbsoluto) {
            const QByteArray dice = ComoSeGuarda(suyo, i, valor);
            QByteArray ahora;
            suyo.GetCampoBuffer(i, ahora);
            // Undoing a set value puts nothing back; it only notes what the old version said. The
            // new version sets the field if nothing was noted or if it says something else, and
            // with sigue only while the master still holds the old value. If the record said 5 and
            // now says 7, a master with 5 gets 7; one with 9 keeps 9 with sigue and gets 7 without
            // it.
            if (deshacer) {
                decia.insert(c, dice);
            } else if (!decia.contains(c) || (decia.value(c) != dice && (!sigue || decia.value(c) == ahora))) {
                maestro.SetCampo(i, valor);
                cambiado = true;
            }
        } else if (!valor.GetValor().IsZero() &&
                   Acumula(sumas, *maestro.GetRegistro(), i, valor.GetValor(), deshacer)) {
            maestro.OnChangeCampo(i);
            cambiado = true;
        }
        return true;
    };
    // Backwards, as a value may read a total that has been changed before it.
    const int n = NumeroComponentesActualizacion(actualizacion);
    // With three components the order is 2, 1, 0 here and 0, 1, 2 below. This loop must come
    // first, as it fills decia, which the second one reads.
    for (int c = n; quita && c-- > 0;)
        if (!actualiza(c, *quita, true))
            return false;
    for (int c = 0; pone && c < n; ++c)
        if (!actualiza(c, *pone, false))
            return false;
    return true;
}

/// Told when they do not.
static bool CabenLasSumas(const SumasDeMaestro& sumas, const ZCRegistro& maestro)
{
    // A negative position means that there is room for every sum. Otherwise the descriptor of the
    // field goes on a second line of the message.
    const int i = sumas.BuscaSinSitio(maestro);
    if (i < 0)
        return true;
    QString total;
    GetCampo(maestro.GetTabla(), i)->GetFullDescriptor(total);
    SendMensajeError(
        QCoreApplication::translate("ZCTablaRegistros", "Un total sería mayor de lo que cabe en su campo.") +
        QLatin1Char('\n') + total);
    return false;
}

/// For what has just been told. Answers false.
static bool RehusaPorSuma(ZCRegistro& registro, const OyenteDeMensajes& oyente)
{
    // The last message heard becomes the reason of the refusal, so the listener has to exist
    // before any formula or sum can complain. The callers create theirs before they compute
    // anything.
    registro.SetError(ErrorZatp::errorFichaRechazadoPorTrigger);
    MotivoDeRegla::Niega(NombraFicha(registro), oyente.GetUltimo());
    return false;
}

/// The old bytes of the record become those of the other one, and its contents are marked where they differ.
static void ComparaCon(const ZCRegistro& antes, ZCRegistro& registro)
{
    // From here on the record answers what has changed since its masters counted it, not since it
    // was last stored. LeeCambiado and HaCambiadoConPadres depend on that in ActualizaMaestros.
    registro.SetBufferOnlyVie(antes.GetBuffer());
    for (auto i = registro.GetIteratorCamposObjeto(); i.hasNext();) {
        const ZCCampoObjeto* suyo = antes.GetCampoObjeto(i.next().key());
        i.value()->SetModified(!suyo || !(suyo->GetContenido() == i.value()->GetContenido()));
    }
}

// Carries one update to one master: locks it, applies both versions and writes it once. Having no
// master or nothing to change is a success too. The flag escrito tells the caller that a write was
// attempted, after which its own copy of the record may be out of date.
bool ZCTablaRegistros::ActualizaMaestro(unsigned int trn, const ZCMapObjeto* actualizacion, ZCFicha* quita,
                                        ZCFicha* pone, bool sigue, SumasPorMaestro& sumasDe, bool& escrito,
                                        ZCRegistro& registro)
{
    if ((!quita || NadaAporta(actualizacion, *quita, true)) && (!pone || NadaAporta(actualizacion, *pone, false)))
        return true;
    const OyenteDeMensajes oyente;
    // A master that stays is read and written once, with both contributions.
    ZCFicha& busca = *(pone ? pone : quita);
    const Campo& campo =
        GetDiseno()->GetCampo(GetDiseno()->PosicionCampo(GetCampoEnlazadoActualizacion(actualizacion)));
    ZCFicha* maestro = busca.LockTicarMaestro(campo.id, trn);
    // Without a code field there is no telling which record it is.
    if (!maestro || !maestro->GetRegistro() || !maestro->GetRegistro()->GetDir()) {
        // A link that finds no record is not an error, and nothing is added. Only a key with some
        // byte other than zero goes to CompruebaClaveLibre, as a blank link names nobody.
        QByteArray clave;
        busca.GetCampoBuffer(GetDiseno()->PosicionCampo(campo.id), clave);
        if (campo.enlace == cpIndirectoReal && clave.count('\0') != clave.size())
            CompruebaClaveLibre(campo.tablaEnlazada, campo.indice, clave);
        return true;
    }
    if (!pone) // one whose code has changed is found without a lock
        maestro->LockLeer(maestro->GetRegistro()->GetDir(), trn);
    if (quita && pone) // formulas may read it
        quita->InitFichaMaestroExterna(campo.id, maestro);
    // The sums are kept by table and position for the whole round of ActualizaMaestros, so two
    // updates that end in the same master share one account.
    SumasDeMaestro& sumas = sumasDe[{maestro->GetTabla(), maestro->GetRegistro()->GetDir()}];
    bool cambiado = false;
    // Room is checked after both versions have been applied. With 90 in the field, 30 taken away
    // and 35 added, it is 95 that has to fit, not 125.
    if (!ActualizaCampos(actualizacion, quita, pone, sigue, *maestro, sumas, cambiado) ||
        !CabenLasSumas(sumas, *maestro->GetRegistro()))
        return RehusaPorSuma(registro, oyente);
    // Contributions can cancel out, as when 5 is taken away and 5 is added. The master is then not
    // written.
    if (!cambiado || !maestro->GetRegistro()->HaCambiado())
        return true;
    escrito = true;
    if (maestro->Modificar(trn))
        return true;
    quint16 error = maestro->GetRegistro()->GetError();
    // Passed on as they are, these codes would seem to speak of the key of the record being saved.
    // They become a refusal whose reason names the master.
    if (error == ErrorZatp::errorCodigoYaExiste || error == ErrorZatp::errorCodigoNoValido ||
        error == ErrorZatp::errorKeyYaExiste || error == ErrorZatp::errorFichaInexistente) { // not that of this record
        MotivoDeRegla::NiegaPor(MotivoDeRegla::DeOtra(NombraFicha(*maestro->GetRegistro()), GetFraseErrorZatp(error)));
        error = ErrorZatp::errorFichaRechazadoPorTrigger;
    }
    return registro.Falla(error);
}

// Brings the masters of the record at position n up to date with what is stored there, one update
// at a time. On false the error is in registro.
bool ZCTablaRegistros::ActualizaMaestros(unsigned int trn, zdir n, ZCRegistro& registro, bool sigue)
{
    const LibroDeSumas::Ficha esta(GetTabla(), n);
    const int actualizaciones = LibroDeSumas::Busca(esta).size();
    if (!actualizaciones)
        return true;
    const OyenteDeMensajes oyente;
    constexpr int maximo = 100; // or a record that is above itself would add up without end
    // Writing a master may lead back here on the same thread. The counter goes up with each nested
    // call and is restored on return, so the call that would make it 101 is refused.
    const QScopedValueRollback<int> nivel(actualizando, actualizando + 1);
    if (actualizando > maximo) {
        QString tabla;
        GetTabla()->GetFullDescriptor(tabla);
        SendMensajeError(
            QCoreApplication::translate("ZCTablaRegistros", "Una ficha de %1 se suma a sí misma a través de otras.")
                .arg(tabla));
        return RehusaPorSuma(registro, oyente);
    }
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    LibroDeSumas::Puntero vieja, nueva;
    std::unique_ptr<ZCFicha> antes, ahora;
    QSet<int> siguen; // links to a master whose code is another one by now
    std::vector<std::unique_ptr<ZCFicha>> otros;
    // Reads both versions afresh. The fichas are dropped before the records that they stand on are
    // replaced, and antes goes first because its masters may have been found through ahora.
    const auto lee = [&](const LibroDeSumas::Puntero& contada) {
        antes.reset();
        ahora.reset();
        siguen.clear();
        vieja = contada;
        nueva = std::make_shared<LibroDeSumas::Contada>(ZCRegistro(diseno));
        // When nothing is stored at n any more, nueva stays null and the record only leaves its
        // masters.
        if (LeeAlmacenado(n, nueva->registro))
            ahora = CreaFichaDe(nueva->registro);
        else
            nueva.reset();
        if (!vieja)
            return;
        antes = CreaFichaDe(vieja->registro);
        if (nueva)
            ComparaCon(vieja->registro, nueva->registro);
        // Nobody finds a master any more by the code that it had.
        for (const auto& [i, suyo] : vieja->maestros) {
            const Campo& campo = diseno->GetCampo(i);
            // If the new version still leads to the same position, both versions share one master
            // object. Otherwise the old master is read by its position and kept in otros until the
            // method returns, as antes goes on using it.
            ZCFicha* maestro = ahora ? ahora->TicarMaestro(campo.id) : nullptr;
            if (maestro && maestro->GetRegistro()->GetDir() == suyo) {
                siguen.insert(i);
            } else {
                otros.push_back(CreaFicha(campo.tablaEnlazada));
                maestro = otros.back() && otros.back()->Leer(suyo) ? otros.back().get() : nullptr;
            }
            if (maestro)
                antes->InitFichaMaestroExterna(campo.id, maestro);
        }
    };
    SumasPorMaestro sumas;
    bool otro = false; // it leaves its old master first, and then comes to the new one
    bool escrito = true;
    // An update whose link has moved takes two rounds with the same a. The first takes the old
    // version out of the old master and leaves null in the book; the second finds that null, reads
    // again without an old version, and adds the new one to the new master.
    for (int a = 0; a < actualizaciones; a += !otro) {
        // Asked for again in every round, because writing a master can change the book.
        const LibroDeSumas::Puntero contada = LibroDeSumas::Busca(esta).at(a);
        if (escrito || contada != vieja) // triggers of a master may have written this one
            lee(contada);
        escrito = false;
        const ZCMapObjeto* actualizacion = GetActualizacion(GetTabla(), a);
        const int i = diseno->PosicionCampo(GetCampoEnlazadoActualizacion(actualizacion));
        const EMITipoCampoPuntero enlace = i < 0 ? cpNinguno : diseno->GetCampo(i).enlace;
        otro = antes && ahora && i >= 0 && !siguen.contains(i) &&
               (vieja->maestros.count(i) || nueva->registro.HaCambiadoConPadres(i));
        // The book is changed before the master is written, so that a nested call for this same
        // record finds the contribution already moved and does not count it twice.
        LibroDeSumas::Cambia(esta, a, otro ? nullptr : nueva);
        if ((enlace != cpMaestro && enlace != cpIndirectoReal) || (!antes && !ahora) ||
            (antes && ahora && !otro && !CambiaActualizacion(actualizacion, nueva->registro)))
            continue;
        if (!ActualizaMaestro(trn, actualizacion, antes.get(), otro ? nullptr : ahora.get(), sigue, sumas, escrito,
                              registro))
            return false;
    }
    return true;
}

// Adds to the master, or takes away from it, all the records that name it by this key through one
// update. The master is only changed in memory. Without an index for the link, the stored records
// are walked only if recorre is set and the link is not by code; those being written are looked at
// in any case.
bool ZCTablaRegistros::SumaPorClave(unsigned int trn, const ZCMapObjeto* actualizacion, const QByteArray& clave,
                                    bool deshacer, ZCFicha& maestro, SumasDeMaestro& sumas, bool recorre)
{
    const std::unique_ptr<ZCFicha> creada = CreaFicha(actualizacion->GetObjetoPadre()->GetFullID());
    auto* ficha = qobject_cast<ZCFichaEnlaces*>(creada.get());
    if (!ficha)
        return true;
    const ZCDisenoTabla::Puntero diseno = ficha->GetRegistro()->GetPunteroDiseno();
    const int i = diseno->PosicionCampo(GetCampoEnlazadoActualizacion(actualizacion));
    const bool porCodigo = diseno->GetCampo(i).enlace == cpMaestro;
    // A link that is not by code is compared with the whole field, so the key is filled up with
    // zeros or cut to its length: in a field of 5 bytes, a key of 3 gets two zeros and one of 7
    // loses its last two.
    const QByteArray enlace = porCodigo ? clave : clave.leftJustified(diseno->GetCampo(i).longitud, '\0', true);
    QVector<int> campos = porCodigo ? diseno->GetCampo(i).ascendientes : QVector<int>();
    campos.append(i);
    // The index must begin with the fields above the link, in their order, and then the link
    // itself, or the key could not be used as its beginning. One with several keys will do only
    // for a link of a single field.
    const auto empieza = [&campos](const ZCDisenoIndice& indice) {
        return indice.partes.size() >= campos.size() && (indice.tipo != tiMultiplesClaves || campos.size() == 1) &&
               std::equal(campos.cbegin(), campos.cend(), indice.partes.cbegin(),
                          [](int campo, const ZCDisenoParte& parte) { return parte.campo == campo && parte.directa; });
    };
    const auto hallaTodas = [&](const ZCDisenoIndice& indice) {
        return indice.condicion.isEmpty() ||
               HallaTodas(diseno->GetTabla()->GetObjeto(moIndice, indice.id), diseno->GetCampo(i).id);
    };
    const ZCDisenoIndice* porEnlace = nullptr;
    const ZCDisenoIndice* todas = nullptr;
    for (int k = 0; k < diseno->NumeroIndices(); ++k) {
        const ZCDisenoIndice* indice = diseno->BuscaIndice(k);
        if (indice->partes.isEmpty() || indice->EsDePalabras())
            continue;
        // An index without a condition that holds each record once is preferred and replaces a
        // weaker one found earlier. The first of that kind is also kept in todas, for walking the
        // whole table.
        const bool cadaUna = indice->condicion.isEmpty() && indice->tipo != tiMultiplesClaves; // and once
        todas = todas || !cadaUna ? todas : indice;
        if (empieza(*indice) && (cadaUna || (!porEnlace && hallaTodas(*indice))))
            porEnlace = indice;
    }
    ZCTabladir lista;
    if (porEnlace) {
        CompruebaClaveLibre(diseno->GetTabla()->GetFullID(), porEnlace->id, enlace);
        ficha->BusTdParte(porEnlace->id, enlace, lista);
    } else if (todas && recorre && !porCodigo)
        ficha->BusTdParte(todas->id, {}, lista);
    // An index with several keys has those, too, that name it in another link.
    const bool mira = !porEnlace || porEnlace->tipo == tiMultiplesClaves;
    const auto esSuya = [&] {
        QByteArray suyo;
        ficha->GetCampoBuffer(i, suyo);
        return porCodigo ? ZCFicha::GetClaveDelMaestro(*ficha->GetRegistro(), i,
                                                       maestro.GetRegistro()->GetPunteroDiseno()) == clave
                         : suyo == enlace;
    };
    // Those that are being written count as masters know them, all others as they are stored. The last one to come says
    // what is set.
    const QMap<zdir, LibroDeSumas::Puntero> escritas = LibroDeSumas::GetContadas(actualizacion);
    // The set joins written and stored records, so one that is in both comes once, and in
    // ascending order of position, which decides whose set value stays.
    std::set<zdir> todasEllas(escritas.keyBegin(), escritas.keyEnd());
    for (unsigned int n = 0; n < lista.count(); ++n)
        todasEllas.insert(lista.at(n));
    for (const zdir n : todasEllas) {
        const LibroDeSumas::Puntero escrita = escritas.value(n);
        ficha->SetRegistroExterno(escrita ? &escrita->registro : nullptr);
        // A written record is passed over if a master has already counted it through this link, or
        // if it names another key. One whose entry is null is not counted at present and is left
        // out too. Stored records are checked before they are locked, so that walking a table does
        // not lock those of other masters.
        if (escrita ? escrita->maestros.count(i) || !esSuya()
                    : escritas.contains(n) || (mira && (!ficha->Leer(n) || !esSuya())) || !ficha->LockLeer(n, trn))
            continue;
        ficha->InitFichaMaestroExterna(diseno->GetCampo(i).id, &maestro); // formulas may read it
        bool cambiado = false;
        // Here only one of the two versions is given, so taking away lowers the sums but leaves
        // set values as they are.
        if (!ActualizaCampos(actualizacion, deshacer ? ficha : nullptr, deshacer ? nullptr : ficha, false, maestro,
                             sumas, cambiado))
            return false;
    }
    return true;
}

/// What has been written into a record: a total may come with it, as in an import.
static QSet<int> CamposConValor(const ZCRegistro& registro)
{
    // A numeric field with 0 counts as not filled in and will receive its sum; one that comes with
    // 12 is taken as the finished total and is left alone.
    QSet<int> campos;
    for (int i = 0; i < registro.GetDiseno().NumeroCampos(); ++i) {
        const Campo& campo = registro.GetDiseno().GetCampo(i);
        if (!campo.EsFormula() && !registro.IsEmpty(i) &&
            (campo.tipo != tcNumerico || !registro.GetCampo(i).GetValor().IsZero()))
            campos.insert(i);
    }
    return campos;
}

// For a record that is about to be written: adds what others already say of it under its new keys
// and takes away what they said under the old ones. The results go into nuevo itself, which is not
// stored here. Pass null in antes for a new record.
bool ZCTablaRegistros::SumaPorClaves(unsigned int trn, ZCRegistro* antes, ZCRegistro& nuevo)
{
    const auto clave = [](ZCRegistro* registro, int k, bool fuera = false) {
        const QByteArray bytes =
            registro && (fuera || registro->CumpleCondicionParaIndexar(k, false)) && registro->CalcularClaves(k)
                ? registro->GetKeydirArray(k)->GetClave(0)
                : QByteArray();
        return bytes.count('\0') == bytes.size() ? QByteArray() : bytes; // an empty link leads nowhere
    };
    const OyenteDeMensajes oyente;
    std::unique_ptr<ZCFicha> maestro;
    SumasDeMaestro sumas;
    bool bien = true;
    int heredado = -1; // not asked yet
    const QVector<AportePorClave> aportes = GetAportesPorClave(GetTabla());
    const QSet<int> traidos = antes || aportes.isEmpty() ? QSet<int>() : CamposConValor(nuevo);
    for (const AportePorClave& aporte : aportes) {
        const bool porCodigo = aporte.indice.IsEmpty();
        const int k = porCodigo ? nuevo.GetDiseno().GetIndiceCodigo() : nuevo.GetDiseno().PosicionIndice(aporte.indice);
        if (k < 0 || nuevo.GetDiseno().BuscaIndice(k)->tipo != tiClaveUnica)
            continue;
        QByteArray vieja = clave(antes, k, porCodigo); // with its code it may come back into the index
        const QByteArray nueva = clave(&nuevo, k);
        if (vieja == nueva || (porCodigo && nueva.isEmpty()))
            continue;
        // As vieja is cleared, a change of code takes nothing away. New sums are only looked for
        // if stored records already name the code or some that are being written count for this
        // update.
        if (porCodigo) { // those that named it go with it
            vieja.clear();
            heredado = heredado < 0 ? EsCodigoHeredado(nuevo) : heredado;
            if (!heredado && LibroDeSumas::GetContadas(aporte.actualizacion).isEmpty())
                continue;
        }
        // Values that came with the record stand for the total only where the link is by code; for
        // other indices the sums are added on top of them.
        sumas.traidos = porCodigo ? traidos : QSet<int>();
        if (!maestro && !(maestro = CreaFichaDe(nuevo)))
            return true;
        // The old key goes before the new one, and after a failure nothing more is computed.
        // Walking a whole table for the new key is kept for records that existed before.
        bien = bien &&
               (vieja.isEmpty() || SumaPorClave(trn, aporte.actualizacion, vieja, true, *maestro, sumas, true)) &&
               (nueva.isEmpty() ||
                SumaPorClave(trn, aporte.actualizacion, nueva, false, *maestro, sumas, antes != nullptr));
    }
    return (bien && CabenLasSumas(sumas, nuevo)) || RehusaPorSuma(nuevo, oyente);
}

// Calls f for each index through which another table names records by this code: those of the
// plurals that are not inherited, and the code index of each extension. It stops at the first
// true, and a record without a code gives false.
bool ZCTablaRegistros::AlgunIndiceQueNombra(
    const ZCRegistro& registro,
    const std::function<bool(const ZCTablaRegistros&, int k, const QByteArray& codigo)>& f) const
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const int codigo = diseno.GetIndiceCodigo();
    // The keys are calculated in a copy, since the record given is const.
    ZCRegistro suyo(registro);
    if (codigo < 0 || !suyo.CalcularClaves(codigo))
        return false;
    const QByteArray clave = suyo.GetKeydirArray(codigo)->GetClave(0);
    const auto nombra = [&](const ZCIdentificadorRef& tabla, const auto& indiceDe) {
        const ZCTablaRegistros* otra = TablaDe(tabla);
        const int k = otra ? indiceDe(*otra->GetDiseno()) : -1;
        return k >= 0 && f(*otra, k, clave);
    };
    QList<const ZCMapObjeto*> plurales;
    GetTabla()->GetObjetos(moHistorico, plurales);
    for (const ZCMapObjeto* plural : qAsConst(plurales))
        if (!EsHistoricoHeredado(plural) && nombra(GetIDTablaHistorico(plural), [plural](const ZCDisenoTabla& otra) {
                return otra.PosicionIndice(GetIndiceHistorico(plural));
            }))
            return true;
    for (int i = 0; i < diseno.NumeroCampos(); ++i)
        if (diseno.GetCampo(i).enlace == cpMaestroExtension &&
            nombra(diseno.GetCampo(i).tablaEnlazada, [](const ZCDisenoTabla& otra) { return otra.GetIndiceCodigo(); }))
            return true;
    return false;
}

bool ZCTablaRegistros::EsCodigoHeredado(ZCRegistro& registro) const
{
    return AlgunIndiceQueNombra(registro, [](const ZCTablaRegistros& otra, int k, const QByteArray& codigo) {
        return otra.Indice(k).HayParte(codigo);
    });
}

// Settles the totals among the fields that clash between this record and the one stored by now. It
// changes neither, but returns each field position with the value to use, which SumaEncima makes
// from the present, the old and the own value.
QVector<QPair<int, ZCDato>> ZCTablaRegistros::SumaTotales(const ZCRegistro& registro, const ZCRegistro& ahora) const
{
    QVector<QPair<int, ZCDato>> totales;
    for (const int i : CamposQueChocan(registro, ahora)) {
        if (!EsTotal(GetTabla(), registro.GetDiseno().GetCampo(i).id))
            continue;
        ZCDato antes;
        registro.GetOldCampo(i, antes);
        totales.append({i, SumaEncima(ahora.GetCampo(i), antes, registro.GetCampo(i))});
    }
    return totales;
}

// Tells whether other records hang from this one. A table without plurals answers false without
// creating a ficha.
bool ZCTablaRegistros::TieneFichasEnHistoricos(ZCRegistro& registro)
{
    QList<const ZCMapObjeto*> plurales;
    GetTabla()->GetObjetos(moHistorico, plurales);
    const std::unique_ptr<ZCFicha> ficha = plurales.isEmpty() ? nullptr : CreaFichaDe(registro);
    return ficha && std::any_of(plurales.cbegin(), plurales.cend(), [&ficha](const ZCMapObjeto* plural) {
               // Those that an extension takes over belong to the record that it extends, which stays.
               if (EsHistoricoHeredado(plural))
                   return false;
               ZCTabladir lista;
               // Only the list of positions is wanted, so the object returned is deleted at once.
               delete ficha->CargarHistorico(plural->GetIdentificador(), lista, false);
               // It may name itself, and so may its extension, which goes with it.
               const ZCIdentificadorRef& tabla = GetIDTablaHistorico(plural);
               // The exception holds only for a list of exactly one record. With two, even if one
               // is the record itself, there is another that depends on it.
               const ZCFicha* suya = lista.count() != 1 ? nullptr
                                     : tabla == ficha->GetTabla()->GetFullID()
                                         ? ficha.get()
                                         : ficha->GetFichaExtensionParaTablaExtension(tabla);
               return lista.count() && !(suya && suya->GetRegistro()->GetDir() == lista.at(0));
           });
}

// Deletes the extensions in field order and stops at the first that cannot be deleted, returning
// its error, or 0 if all went well. With actualizaMaestros false they go by
// EliminarSinDesactualizar instead of Eliminar.
quint16 ZCTablaRegistros::BorraExtensiones(unsigned int trn, ZCRegistro& registro, bool actualizaMaestros)
{
    const std::unique_ptr<ZCFicha> ficha = CreaFichaDe(registro);
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int i = 0; ficha && i < diseno.NumeroCampos(); ++i) {
        const Campo& campo = diseno.GetCampo(i);
        ZCFicha* suya = campo.enlace == cpMaestroExtension ? ficha->LockTicarMaestro(campo.id, trn) : nullptr;
        if (suya && !(actualizaMaestros ? suya->Eliminar(trn) : suya->EliminarSinDesactualizar(trn))) {
            // A deletion may fail without leaving an error, and returning that 0 would look like
            // success, so another code takes its place.
            const quint16 error = suya->GetRegistro()->GetError();
            return error ? error : quint16(ErrorZatp::errorFichaTieneHistoricos);
        }
    }
    return 0;
}
