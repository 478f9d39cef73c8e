/*
 * Runs two kinds of pipe: one computes a single new record from the processor it is given, the
 * other makes a new record for each record it can read from a source list. Both turn the pipe's
 * pairs of field and formula into a Traspaso, which writes the computed values inside
 * CambiaJuntos. The list pipe goes in a fixed order: check that there is a destination, ask what
 * has to be asked, transfer in one transaction, and hand the output to the caller. An induced run
 * skips the questions and brings its own master. One destination record serves all rounds and is
 * reset in each.
 */
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/TransaccionClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/MotivoRechazo.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/records/NombraFicha.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

// Pipes make records of one table from those of another.

namespace {

/// What a pipe writes into the fields of a new record: formulas that its source computes.
class Traspaso
{
public:
    /// Without a field's name the pairs go by position.
    Traspaso(const ZCMapObjeto* tubo, const ZCListaCampoFormula& pares, const ZCDisenoTabla& destino) : m_tubo(tubo)
    {
        // The first pair alone decides. If its name is empty, pair 0 goes to field 0, pair 1 to
        // field 1 and so on, and names in later pairs are not looked at.
        const bool porPosicion = !pares.isEmpty() && pares.constFirst().first.IsEmpty();
        for (int n = 0; n < pares.size(); ++n) {
            const int i = porPosicion ? n : destino.PosicionCampo(pares.at(n).first);
            const ZCDisenoTabla::Campo* campo = destino.BuscaCampo(i);
            // Unknown fields, fields that are formulas themselves and pairs with an empty formula
            // are dropped here, so Aplica has nothing left to check. By position, a dropped pair
            // still uses up its place: if the second formula is empty, the third still goes to
            // field 2.
            if (campo && !campo->EsFormula() && !pares.at(n).second.isEmpty())
                m_campos.append({i, pares.at(n).second});
        }
    }

    /// Throws the error of a formula that fails: the record would lack something, and must not be stored.
    void Aplica(ZCProcesador& origen, ZCFicha& destino) const
    {
        // Without a current record in the source, or where CopiaOFalla returns false, the formula
        // is computed instead, and PerdidasDeRun::Escribe gets the value together with a setter
        // for the field.
        for (const auto& [i, formula] : m_campos)
            if (!origen.GetFicha() || !CopiaOFalla(*origen.GetFicha(), formula, destino, i))
                PerdidasDeRun::Escribe(
                    destino, i, CalculaOFalla(origen, formula, m_tubo),
                    [&destino = destino, i = i](const ZCDato& valor) { destino.SetCampo(i, valor); }, formula);
    }

private:
    const ZCMapObjeto* m_tubo;
    QVector<QPair<int, ZCFormula>> m_campos;
};

/// Has a new record filled in by a form, if there is one; false when the user leaves it.
bool Pregunta(ZCProcesador& quien, ZCProcesadorFicha& ficha, const ZCMapObjeto* formulario, QWidget* padre)
{
    // No form means there is nothing to ask and counts as consent. A form without an interface to
    // show it counts as refusal.
    if (!formulario)
        return true;
    ficha.InitObjetoMain(formulario);
    return ficha.HayInterfaz() && PideFicha(quien, &ficha, padre);
}

/// A list pipe at work.
class TuboLista
{
public:
    TuboLista(const ZCMapObjeto* tubo, ZCProcesadorLista& origen)
        : m_tubo(tubo), m_origen(origen), m_salida(origen.CrearProcesadorLista(GetTablaDestinoTuboLista(tubo)))
    {
    }

    // Has to be asked before Pregunta and Traspasa, since both use m_salida without looking
    // whether it is null.
    bool HayDestino() const { return bool(m_salida); }
    /// Asks what has to be asked; false when the user leaves it.
    bool Pregunta(QWidget* padre);
    // The caller keeps the ownership. A master set here is only linked to: Traspasa stores a
    // master only when m_nuevoMaestro holds one.
    void SetMaestro(ZCFicha* maestro) { m_maestro = maestro; }
    /// Makes all records. False when nothing counts.
    bool Traspasa(QWidget* padre);
    // The caller becomes the owner, and m_salida is null from then on, so this has to be the last
    // call.
    ZCProcesador* TomaSalida() { return m_salida.release(); }

private:
    /// What the form for data says for all records.
    struct Dato
    {
        int campo;
        ZCDato valor;
        bool siguio; ///< to other data there; the form knew none of the records, in which it follows theirs
    };
    void LeeDatos(ZCFicha& plantilla, ZCFicha& antes);
    void Prepara(ZCFicha& destino) const;

    const ZCMapObjeto* m_tubo;
    ZCProcesadorLista& m_origen;
    std::unique_ptr<ZCProcesadorLista> m_salida;
    // Owns the master filled in by the form. m_maestro points into it, so it has to live until the
    // last record is linked.
    std::unique_ptr<ZCProcesadorFicha> m_nuevoMaestro;
    QVector<Dato> m_datos;
    // What the new records are linked to: the record in m_nuevoMaestro or one lent through
    // SetMaestro. Null links them to nothing.
    ZCFicha* m_maestro = nullptr;
};

// Up to two forms come up, first the one for a new master, then the one for the data common to all
// records. The master is only filled in here; Traspasa adds it to its table.
bool TuboLista::Pregunta(QWidget* padre)
{
    const ZCMapObjeto* formulario =
        EsAltaDeMaestroEnDestinoTuboLista(m_tubo)
            ? GetEstibador()->GetObjeto(moFormulario, GetFormularioTablaMaestraTuboLista(m_tubo))
            : nullptr;
    const ZCFicha* deEnlace =
        formulario ? m_salida->GetFicha()->GetFichaMaestro(GetCampoEnlazadoEnDestinoTuboLista(m_tubo)) : nullptr;
    if (deEnlace) {
        m_nuevoMaestro.reset(m_origen.CrearProcesadorFicha(deEnlace));
        if (!m_nuevoMaestro)
            return false;
        m_nuevoMaestro->GetFicha()->InitContenidos();
        if (!::Pregunta(m_origen, *m_nuevoMaestro, formulario, padre))
            return false;
        m_maestro = m_nuevoMaestro->GetFicha();
    }
    const ZCMapObjeto* datos =
        GetEstibador()->GetObjeto(moFormulario, GetFormularioPeticionDatosDestinoTuboLista(m_tubo));
    if (!datos)
        return true;
    const std::unique_ptr<ZCProcesadorFicha> plantilla(m_salida->CrearProcesadorFichaMismaTabla());
    if (!plantilla)
        return false;
    // People see what the records will begin with.
    if (UsarContenidoInicialEnDestinoTuboLista(m_tubo))
        plantilla->GetFicha()->InitContenidos();
    // The output's own record is lent as the picture of the template before the form opens, with
    // which LeeDatos compares afterwards. That does no harm, because Traspasa resets this record
    // before each use.
    ZCFicha& antes = *m_salida->GetFicha();
    antes.CopyFrom(plantilla->GetFicha());
    if (!::Pregunta(m_origen, *plantilla, datos, padre))
        return false;
    LeeDatos(*plantilla->GetFicha(), antes);
    return true;
}

/// Whether a value of a record is what the initial content of its field gives there.
static bool LoDaElContenidoInicial(ZCFicha& ficha, int i, const ZCDato& valor)
{
    const ZCDisenoTabla::Campo& campo = ficha.GetRegistro()->GetDiseno().GetCampo(i);
    if (campo.contenidoInicial.isEmpty())
        return false;
    const ZCDato inicial = ficha.GetCalculador()->Calcular(campo.contenidoInicial);
    if (campo.EsObjeto())
        return TextoDeValor(inicial) == TextoDeValor(valor);
    // A computed value and a stored one can differ in form and still be the same for the field. So
    // the computed one is set into a copy of the record, and the buffers are compared. Only field
    // i was set, so a difference comes from there; `valor` itself counts only for object fields,
    // above.
    ZCRegistro registro(*ficha.GetRegistro());
    registro.SetCampo(i, inicial);
    return registro.GetBuffer() == ficha.GetRegistro()->GetBuffer();
}

void TuboLista::LeeDatos(ZCFicha& plantilla, ZCFicha& antes)
{
    const ZCDisenoTabla& diseno = plantilla.GetRegistro()->GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        if (!EsCampoIndexable(campo.tipo) || campo.EsFormula())
            continue;
        ZCDato valor, era;
        plantilla.GetCampo(i, valor);
        antes.GetCampo(i, era);
        // What nobody has touched is left to each record. It may also have followed another field, and been put back.
        const bool igual = TextoDeValor(valor) == TextoDeValor(era);
        // Equal text settles the matter unless the initial content involves other fields: only
        // then can a change elsewhere in the form have moved this value.
        if (igual && !campo.contenidoInicial.IntervienenCamposDistintosDe(campo.id))
            continue;
        const bool siguio = LoDaElContenidoInicial(plantilla, i, valor);
        // Say the initial content of B is A, and both begin as 5. Somebody sets A to 7, B follows,
        // and he puts B back to 5. The text of B is as before, but it followed A then and does not
        // now, so 5 is noted with `siguio` false.
        if (!igual || siguio != LoDaElContenidoInicial(antes, i, era))
            m_datos.append({i, valor, siguio});
    }
}

// A value that only followed other data is written without propagating changes; one that stands by
// itself propagates them. Propagation is switched on again at the end, because the formulas are
// written into the same record next.
void TuboLista::Prepara(ZCFicha& destino) const
{
    for (const Dato& dato : m_datos) {
        destino.SetPropagaCambios(!dato.siguio);
        destino.SetCampo(dato.campo, dato.valor);
    }
    destino.SetPropagaCambios(true);
}

/// Why the record has just been refused.
QString NoSeAnade(const ZCMapObjeto* tubo, ZCFicha& ficha)
{
    // The reason is read from the record's own error, so this has to be called before the record
    // is used for anything else.
    return QCoreApplication::translate("LanzarObjeto", "%1: no se ha podido dar de alta la ficha de %2")
               .arg(tubo->GetNombre(), ficha.GetTabla()->GetNombre()) +
           QLatin1Char('\n') + MotivoRechazo(ficha.GetRegistro()->GetError(), ficha).frase;
}

// The new master, if any, and all records go into one transaction. A refused record is counted and
// the run goes on, while cancelling, an incomplete read or a lost link returns before Confirma is
// reached.
bool TuboLista::Traspasa(QWidget* padre)
{
    const QString nombre = m_tubo->GetNombre();
    TransaccionClient transaccion(m_origen, nombre);
    if (!transaccion.GetNumero())
        return false;
    const auto agrega = [&](ZCFicha& ficha) {
        return transaccion.Haz([&](unsigned int trn) { return EscritaSiLibre(ficha, ficha.Agregar(trn)); });
    };
    // Nothing may be linked to a master that is not there.
    if (m_nuevoMaestro && !agrega(*m_maestro)) {
        SendMensajeError(NoSeAnade(m_tubo, *m_maestro));
        return false;
    }
    const ZCTabladir lista = m_origen.GetTabladir();
    ZCFicha& destino = *m_salida->GetFicha();
    const Traspaso traspaso(m_tubo, GetFormulasResolucionCamposEnDestinoTuboLista(m_tubo),
                            destino.GetRegistro()->GetDiseno());
    // A negative position means that the destination has no such field; the records are then made
    // without a link, even if there is a master.
    const int enlace = destino.GetRegistro()->GetDiseno().PosicionCampo(GetCampoEnlazadoEnDestinoTuboLista(m_tubo));
    std::unique_ptr<ZCProgressModalDialog> progreso;
    if (m_origen.HayInterfaz() && lista.count() > 1)
        progreso = std::make_unique<ZCProgressModalDialog>(
            nombre, QCoreApplication::translate("LanzarObjeto", "Cancelar"), int(lista.count()), padre);
    ZCTabladir nuevas;
    unsigned int preparadas = 0, rechazadas = 0;
    // Only the first ten refusals are explained, but all are counted: with 25 refused out of 40,
    // the message says 25 of 40 and gives ten reasons.
    constexpr unsigned int maximoNombradas = 10;
    QStringList motivos; // and of whom
    for (unsigned int pos = 0; pos < lista.count(); ++pos) {
        if (progreso)
            progreso->setValue(int(pos));
        if ((progreso && progreso->wasCanceled()) || m_origen.HayQueFinalizar())
            return false;
        // The answer is the position up to which reading is prepared. If it is 50 at position 0,
        // the next call comes at position 50.
        if (pos >= preparadas)
            preparadas = m_origen.OptimizaLecturas(pos);
        // Has to exist before LeerFicha, as it is asked afterwards whether the reading was
        // complete. A record that is simply not there is skipped and not counted as refused; an
        // incomplete read ends the run, or records would be missing unnoticed.
        const Lectura lectura; // which has told why
        if (!lista.at(pos) || !m_origen.LeerFicha(lista.at(pos))) {
            if (!lectura.Completa())
                return false;
            continue;
        }
        // Without this reset, fields that no formula writes would keep what the previous source
        // record left in them.
        if (UsarContenidoInicialEnDestinoTuboLista(m_tubo)) {
            destino.InitContenidos();
        } else {
            destino.Init();
            VaciaHoras(*destino.GetRegistro());
        }
        destino.SetLimpiaMaestrosDependientes(false);
        // The order decides who wins a field: the answers from the form come first, the formulas
        // write over them, and the master's link comes last. If the form says 3 and a formula
        // gives 8, the record gets 8.
        destino.CambiaJuntos([&] {
            Prepara(destino);
            traspaso.Aplica(m_origen, destino);
            if (m_maestro && enlace >= 0)
                destino.SetMaestro(enlace, m_maestro);
        });
        // The number of the stored record has to be taken now, since the next round resets
        // destino. A refused record is named by its source record, the one that people can find.
        if (agrega(destino))
            nuevas.Add(destino.GetRegistro()->GetDir());
        else if (EsFaltaDeEnlace(destino.GetRegistro()->GetError())) // no other will be stored either
            return false;
        else if (const Fallo fallo = FalloDe(destino.GetRegistro()->GetError()); ++rechazadas <= maximoNombradas)
            motivos << IdentificaFicha(*m_origen.GetFicha()->GetRegistro()) + QLatin1String(": ") +
                           MotivoRechazo(fallo, destino).frase;
    }
    progreso.reset();
    if (!transaccion.Confirma())
        return false;
    // The output gets its list only after Confirma, so it never shows records of a transaction
    // that failed.
    m_salida->SetTabladir(nuevas);
    // Refusals do not make the run fail. Even if every record was refused the result is true, and
    // the output list is empty.
    if (rechazadas)
        SendMensajeError(QCoreApplication::translate("LanzarObjeto", "%1: no se han podido dar de alta %2 de %3 fichas")
                             .arg(nombre, QString::number(rechazadas), QString::number(lista.count())) +
                         QLatin1Char('\n') + motivos.join(QLatin1Char('\n')));
    return true;
}

} // namespace

// `ok` and the result say different things. With a form, null comes back unless the record was
// accepted; without one, the processor comes back even when storing failed, and only `ok` tells.
// The caller owns what is returned.
ZCProcesador* EjecutarObjetoTuboFicha(const ZCMapObjeto* tubo, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    ok = false;
    std::unique_ptr<ZCProcesadorFicha> nueva(procesador->CrearProcesadorFicha(GetTablaDestinoTuboFicha(tubo)));
    if (!nueva)
        return nullptr;
    ZCFicha& ficha = *nueva->GetFicha();
    VaciaHoras(*ficha.GetRegistro());
    const Traspaso traspaso(tubo, GetFormulasResolucionCamposEnDestinoTuboFicha(tubo),
                            ficha.GetRegistro()->GetDiseno());
    // Done before the form opens, so that people find the computed values in it.
    ficha.CambiaJuntos([&] { traspaso.Aplica(*procesador, ficha); });
    const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, GetFormularioDestinoTuboFicha(tubo));
    if (formulario) {
        nueva->InitObjetoMain(formulario);
        ok = DaDeAltaEnFormulario(*nueva, *procesador, padre);
        return ok ? nueva.release() : nullptr;
    }
    // Declared outside the block so that the message is sent after the transaction object is gone,
    // and does not hold it while somebody reads.
    QString rechazo;
    {
        TransaccionClient transaccion(*procesador, tubo->GetNombre());
        const auto agrega = [&](unsigned int trn) {
            const bool escrita = EscritaSiLibre(ficha, ficha.Agregar(trn));
            if (!escrita)
                rechazo = NoSeAnade(tubo, ficha);
            return escrita;
        };
        // Each step runs only if the one before it succeeded: without a number nothing is written,
        // and without a written record nothing is confirmed.
        ok = transaccion.GetNumero() && transaccion.Haz(agrega) && transaccion.Confirma();
    }
    if (!rechazo.isEmpty())
        SendMensajeError(rechazo);
    return nueva.release();
}

ZCProcesador* EjecutarObjetoTuboLista(const ZCMapObjeto* tubo, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    ok = false;
    auto* origen = qobject_cast<ZCProcesadorLista*>(procesador);
    if (!origen)
        return nullptr;
    TuboLista trabajo(tubo, *origen);
    // The order matters: Pregunta needs the destination, and Traspasa needs the answers. When any
    // step fails, `trabajo` still owns the output and destroys it.
    ok = trabajo.HayDestino() && trabajo.Pregunta(padre) && trabajo.Traspasa(padre);
    return ok ? trabajo.TomaSalida() : nullptr;
}

// Asks nothing: without Pregunta there are no answers in m_datos and no new master, so the records
// come from initial contents, formulas and the link to `maestro`, which has to live until this
// returns.
ZCProcesador* EjecutarObjetoTuboListaInducido(const ZCMapObjeto* tubo, ZCProcesador* procesador, ZCFicha* maestro)
{
    auto* origen = qobject_cast<ZCProcesadorLista*>(procesador);
    if (!origen)
        return nullptr;
    TuboLista trabajo(tubo, *origen);
    trabajo.SetMaestro(maestro);
    return trabajo.HayDestino() && trabajo.Traspasa(origen->GetProcesadorPrincipal()->m_pParentWidget)
               ? trabajo.TomaSalida()
               : nullptr;
}
