#include "clientgui/lists/EdicionFicha.h"

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Comun.h"
#include "core/records/Mezcla.h"
#include "core/values/ErroresZatp.h"
#include "core/values/SinLeer.h"

#include <QCoreApplication>

EdicionFicha::EdicionFicha(ZCPVControlLista& vista) : m_vista(vista) {}
EdicionFicha::~EdicionFicha() = default;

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
    m_dir = m_ficha->GetDir();
    m_ficha->SetLimpiaMaestrosDependientes(true);
    m_ficha->GetCalculador()->m_variables = m_vista.GetLista()->m_pRunVariables;
    m_alAbrir = std::make_unique<ZCRegistro>(*m_ficha->GetRegistro());
    m_rechazado = {};
}

bool EdicionFicha::Abre(unsigned int dir)
{
    auto ficha = OtraFicha(*m_vista.GetLista()->GetClientFicha());
    bool leida = false;
    const unsigned int sinLeer = GetSinLeer(); // of what the server refuses the session tells
    const bool dicho = !Puerta([&] {
        const unsigned int trn = m_vista.GetTransaccionEnCurso();
        leida = dir && (trn ? ficha->LockLeer(dir, trn) : ficha->Leer(dir));
    });
    if (leida) {
        Prepara(std::move(ficha));
    } else if (!dicho && GetSinLeer() == sinLeer) {
        const QString frase = MotivoRechazo(ErrorZatp::errorFichaInexistente, *ficha).frase;
        if (!frase.isEmpty())
            SendMensajeError(frase);
    }
    return leida;
}

bool EdicionFicha::AbreNueva()
{
    auto ficha = OtraFicha(*m_vista.GetLista()->GetClientFicha());
    bool lista = false;
    Puerta([&] {
        ficha->InitContenidos();
        lista = m_vista.InducirMaestrosTo(ficha.get(), false);
    });
    if (lista)
        Prepara(std::move(ficha));
    return lista;
}

void EdicionFicha::Suelta()
{
    m_ficha.reset();
    m_alAbrir.reset();
    m_dir = 0;
}

bool EdicionFicha::HaCambiado() const
{
    return m_ficha && (m_ficha->GetRegistro()->IsModifiedAlgunCampoObjeto() ||
                       m_ficha->GetRegistro()->GetBuffer() != m_alAbrir->GetBuffer());
}

bool EdicionFicha::Guarda()
{
    m_rechazado = {};
    if (!m_ficha || (m_dir && !HaCambiado()))
        return true;
    const ZCRegistro antes(*m_ficha->GetRegistro());
    int codigo = 0;
    const bool bien = Escribe(codigo);
    if (!bien) {
        // It goes back to its old number and marks, and keeps what was typed.
        *m_ficha->GetRegistro() = antes;
        DiRechazo(codigo);
    } else {
        // Once the row is at rest.
        QMetaObject::invokeMethod(&m_vista, &ZCPVControl::contenidoChanged, Qt::QueuedConnection);
    }
    return bien;
}

bool EdicionFicha::Escribe(int& codigo)
{
    ZCClientFicha& ficha = *m_ficha;
    const bool propia = !m_dir && !m_vista.GetTransaccionEnCurso();
    bool bien = false, sigue = true;
    try {
        // Why none can be had, the session has told.
        if (propia &&
            !m_vista.IniciarTransaccion(TextosEdicionFicha::tr("Alta ficha %1").arg(ficha.GetTabla()->GetNombre()))) {
            codigo = ErrorZatp::errorSocket;
            return false;
        }
        const unsigned int trn = m_vista.GetTransaccionEnCurso();
        bien = m_dir ? ficha.Modificar(trn) : ficha.Agregar(trn);
        codigo = ficha.GetRegistro()->GetError();
    } catch (const ZCTransaccionException& excepcion) {
        codigo = excepcion.GetError();
        sigue = !excepcion.EstaDeshecha();
        if (!sigue)
            m_vista.OlvidaTransaccion();
    } catch (const ZCSocketException&) {
        codigo = ErrorZatp::errorSocket;
    }
    if (propia && sigue) {
        if (!bien) {
            m_vista.AbandonarTransaccion();
        } else if (!m_vista.FinalizarTransaccion()) {
            codigo = ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa;
            bien = false;
        }
    }
    return bien;
}

void EdicionFicha::DiRechazo(int codigo)
{
    ZCClientFicha& ficha = *m_ficha;
    const QString tabla = ficha.GetTabla()->GetNombre();
    std::unique_ptr<ZCClientFicha> ahora;
    Puerta([&] {
        if (codigo == ErrorZatp::errorFichaColisionCampo && (ahora = OtraFicha(ficha)) && !ahora->Leer(m_dir))
            ahora.reset();
    });
    const ZCRegistro* almacenado = ahora ? ahora->GetRegistro() : nullptr;
    Rechazo rechazo;
    Puerta([&] { rechazo = MotivoRechazo(codigo, ficha, almacenado); });
    // From now on he knows of the other's values, and may insist on his.
    if (almacenado)
        MezclaCambios(*ficha.GetRegistro(), *almacenado);
    if (!rechazo.campos.isEmpty())
        m_rechazado = rechazo.campos.first();
    if (!rechazo.frase.isEmpty())
        GetGestorMensajes()->Send((m_dir ? TextosEdicionFicha::tr("Error al modificar ficha de: %1")
                                         : TextosEdicionFicha::tr("Error al dar alta de ficha de: %1"))
                                          .arg(tabla) +
                                      "\n\n" + rechazo.frase,
                                  ZCGestorMensajes::Aviso);
}
