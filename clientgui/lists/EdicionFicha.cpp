/*
 * Edits one record of a list, from opening to storing. Abre and AbreNueva get a separate record
 * ready and hand it to Prepara, which copies its first contents to tell changes by. Avisa runs the
 * view's handlers and notes what they calculated, so that it can be done again when stored values
 * are merged in. Guarda writes through Escribe and, when that fails, restores the record's state
 * and lets DiRechazo explain. Handlers may close the view, so m_viva, null once the record is
 * gone, is tested after they run.
 */
#include "clientgui/lists/EdicionFicha.h"

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Comun.h"
#include "core/records/Mezcla.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QCoreApplication>

EdicionFicha::EdicionFicha(ZCPVControlLista& vista) : m_vista(vista) {}
EdicionFicha::~EdicionFicha()
{
    // The view is the parent of the record and deletes it with itself; release keeps the
    // unique_ptr from deleting it a second time.
    if (!m_viva) // it has gone with the view
        static_cast<void>(m_ficha.release());
}

static std::unique_ptr<ZCClientFicha> OtraFicha(const ZCClientFicha& ficha)
{
    return std::make_unique<ZCClientFicha>(ficha.GetSucursal(), ficha.GetIDTabla());
}

/// Found by those who collect the texts to translate.
struct TextosEdicionFicha
{
    Q_DECLARE_TR_FUNCTIONS(EdicionFicha)
};

void EdicionFicha::Prepara(std::unique_ptr<ZCClientFicha> ficha)
{
    m_ficha = std::move(ficha);
    m_ficha->setParent(&m_vista); // where it is found when its transaction has to be written again
    m_viva = m_ficha.get();
    // Noted now, because storing gives the record a number and a dir of 0 would no longer tell
    // that it was new.
    m_nueva = !m_ficha->GetDir();
    m_ficha->SetLimpiaMaestrosDependientes(true);
    m_ficha->GetCalculador()->m_variables = m_vista.GetLista()->m_pRunVariables;
    m_alAbrir = std::make_unique<ZCRegistro>(*m_ficha->GetRegistro());
    m_dia.Anota(*m_ficha);
    m_rechazado = {};
    m_calculado.Olvida();
}

bool EdicionFicha::Abre(unsigned int dir)
{
    auto ficha = OtraFicha(*m_vista.GetLista()->GetClientFicha());
    const Lectura lectura; // of what the server refuses the session tells
    TransaccionVista transaccion(m_vista);
    const bool leida = dir && transaccion.Haz(*ficha, [&](unsigned int trn) {
        // Within a transaction the record is locked as it is read; without one, trn is 0 and it is
        // only read.
        return trn ? ficha->LockLeer(dir, trn) : ficha->Leer(dir);
    });
    if (leida) {
        Prepara(std::move(ficha));
    } else if (lectura.Completa()) {
        const Fallo& fallo = transaccion.GetFallo();
        // Neither code nor text means that nothing failed but there is no such record, or dir was
        // 0, so that is what people are told.
        const bool sinMotivo = !fallo.codigo && !fallo.dicho;
        const QString frase =
            MotivoRechazo(sinMotivo ? FalloDe(ErrorZatp::errorFichaInexistente) : fallo, *ficha).frase;
        if (!frase.isEmpty())
            SendMensajeError(frase);
    }
    return leida;
}

bool EdicionFicha::AbreNueva(const std::function<void(ZCFicha&)>& rellena)
{
    auto ficha = OtraFicha(*m_vista.GetLista()->GetClientFicha());
    bool lista = false;
    // What rellena sets comes last, over the initial contents and the linked records that the view
    // imposes. If the view cannot impose them, the record open until now stays.
    Puerta([&] {
        ficha->InitContenidos();
        lista = m_vista.InducirMaestrosTo(ficha.get(), false);
        if (lista && rellena)
            rellena(*ficha);
    });
    if (lista)
        Prepara(std::move(ficha));
    return lista;
}

void EdicionFicha::Suelta()
{
    m_ficha.reset();
    m_alAbrir.reset();
    m_nueva = false;
}

// A new record gives 0 even after it has been stored, since m_nueva stays until Suelta or the next
// Prepara.
unsigned int EdicionFicha::GetDir() const { return m_ficha && !m_nueva ? m_ficha->GetDir() : 0; }

bool EdicionFicha::EmpiezaHoy()
{
    const Lectura lectura;
    // The starting copy is taken again afterwards, so that this does not count as a change.
    // Anything typed before the call would stop counting too.
    Puerta([this] { m_dia.EmpiezaHoy(*m_ficha); });
    *m_alAbrir = *m_ficha->GetRegistro();
    return lectura.Completa();
}

bool EdicionFicha::HaCambiado() const
{
    // Object fields go by their own mark, the rest by their bytes: a value typed and then put back
    // is no change.
    return m_ficha && (m_ficha->GetRegistro()->IsModifiedAlgunCampoObjeto() ||
                       m_ficha->GetRegistro()->GetBuffer() != m_alAbrir->GetBuffer());
}

static bool Emite(ZCPVControl& vista, const LoCalculado::Aviso& aviso, QEvent* evento = nullptr)
{
    // Handlers refuse by writing false through the pointer; with none connected the answer stays
    // true.
    bool acepta = true;
    if (aviso.columna.IsEmpty())
        emit vista.signalPVC(aviso.signal, aviso.editor, &acepta);
    else
        emit vista.signalPVC(aviso.signal, aviso.editor, aviso.columna, evento, &acepta);
    return acepta;
}

bool EdicionFicha::Avisa(EMISignalEventoConnect signal, const ZCIdentificadorPrimario& columna, QEvent* evento)
{
    LoCalculado::Aviso aviso{m_vista.GetWidgetMain(), signal, columna, {}};
    const QPointer<QObject> viva(m_viva);
    const QByteArray antes = m_ficha->GetRegistro()->GetBuffer();
    // What differs from the record as the last notice left it was typed. It has to be told before
    // the handlers run and mix in their own values.
    m_calculado.Teclea(m_trasAvisar, *m_ficha->GetRegistro());
    bool acepta = true;
    aviso.usados = ZCPVControl::GetUsados(m_ficha.get(), [&] { acepta = Emite(m_vista, aviso, evento); });
    // Nobody else has a new record.
    if (viva && !m_nueva && aviso.usados) {
        m_calculado.Anota(antes, *m_ficha->GetRegistro(), aviso);
        m_trasAvisar = m_ficha->GetRegistro()->GetBuffer();
    }
    return acepta;
}

bool EdicionFicha::AlMezclar(const std::function<void()>& mezcla)
{
    // The lambda keeps its own copy of the pointer, and answers false if the handlers refuse or
    // the record has gone.
    const auto emite = [this, viva = m_viva](const LoCalculado::Aviso& aviso) {
        bool acepta = true;
        m_vista.ConManejadores([&] { acepta = Emite(m_vista, aviso); });
        return viva && acepta;
    };
    bool bien = false;
    return Puerta([&] { bien = m_calculado.AlMezclar(*m_ficha, mezcla, emite); }) && bien;
}

bool EdicionFicha::Guarda()
{
    m_rechazado = {};
    // Nothing to store counts as success. A new record is written even if nobody has typed in it.
    if (!m_ficha || (!m_nueva && !HaCambiado()))
        return true;
    if (!TransaccionVista::Aclara(m_vista))
        return false;
    m_calculado.Teclea(m_trasAvisar, *m_ficha->GetRegistro());
    const FichasAntes antes({m_ficha.get()});
    Fallo fallo;
    const bool bien = Escribe(fallo);
    // Handlers run by Escribe may have let go of the record.
    if (!m_ficha)
        return false;
    if (!bien) {
        // It goes back to its old number and marks, and keeps what was typed.
        antes.Repon();
        DiRechazo(fallo);
        // Looking for the reason may have merged in stored values; noted here, they do not pass
        // for typed ones at the next Teclea.
        if (m_ficha)
            m_trasAvisar = m_ficha->GetRegistro()->GetBuffer();
    } else {
        if (m_nueva)
            m_vista.AnotaAnadida(m_ficha->GetTabla(), m_ficha->GetDir());
        // Once the row is at rest.
        ZCEsperaServidor::Despues(&m_vista, [vista = &m_vista] { emit vista->contenidoChanged(); });
    }
    return bien;
}

bool EdicionFicha::Escribe(Fallo& fallo)
{
    ZCClientFicha& ficha = *m_ficha;
    // Taken before writing, since Agregar gives the record its number.
    const bool alta = !ficha.GetDir();
    const QString tabla = ficha.GetTabla()->GetNombre();
    TransaccionVista transaccion(m_vista);
    bool rehusada = false;
    const auto empieza = [&] {
        if (alta)
            return transaccion.Empieza(TextosEdicionFicha::tr("Alta ficha %1").arg(tabla));
        // A change by itself needs none, unless handlers have to calculate with the record as it is stored.
        if (!m_calculado.HayAvisos() || m_vista.GetTransaccionEnCurso())
            return true;
        // The record as it is stored now, locked so that it stays so until the writing. Its values
        // are merged in and the handlers calculate again over them; the chain stops at the first
        // step that fails.
        const auto ahora = OtraFicha(ficha);
        return transaccion.Empieza(TextosEdicionFicha::tr("Modificación ficha %1").arg(tabla)) &&
               transaccion.Haz(*ahora, [&](unsigned int trn) { return ahora->LockLeer(ficha.GetDir(), trn); }) &&
               !(rehusada = !AlMezclar([&] { MezclaAlEscribir(*ficha.GetRegistro(), *ahora->GetRegistro()); }));
    };
    const auto escribe = [&](unsigned int trn) { return alta ? ficha.Agregar(trn) : ficha.Modificar(trn); };
    const bool bien = empieza() && transaccion.Haz(ficha, escribe) && transaccion.Confirma() == Confirmacion::Hecha;
    // When the merge was refused the transaction itself has no failure to tell, so it is marked as
    // already said.
    fallo = rehusada ? Fallo::YaDicho() : transaccion.GetFallo();
    return bien;
}

void EdicionFicha::DiRechazo(const Fallo& fallo)
{
    Rechazo rechazo;
    const auto busca = [&] { rechazo = MotivoParaInsistir(fallo, *m_ficha); };
    const QPointer<QObject> viva(m_viva);
    // Here the search can bring in values that others stored, so it runs as a merge and the
    // handlers calculate again.
    if (fallo.codigo == ErrorZatp::errorFichaColisionCampo)
        AlMezclar(busca);
    else
        Puerta(busca);
    // The handlers may have closed the view, and the record with it.
    if (!viva)
        return;
    if (!rechazo.campos.isEmpty())
        m_rechazado = rechazo.campos.first();
    if (!rechazo.frase.isEmpty())
        GetGestorMensajes()->Send((!m_nueva ? TextosEdicionFicha::tr("Error al modificar ficha de: %1")
                                            : TextosEdicionFicha::tr("Error al dar alta de ficha de: %1"))
                                          .arg(m_ficha->GetTabla()->GetNombre()) +
                                      "\n\n" + rechazo.frase,
                                  ZCGestorMensajes::Aviso);
}
