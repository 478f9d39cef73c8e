#include "devgui/shell/AplicacionEnOrden.h"
#include "devgui/shell/RecibeCodigos.h"

#include <QAbstractButton>
#include <QAbstractItemView>
#include <QComboBox>
#include <QLineEdit>
#include <QListView>
#include <QMenu>
#include <QMessageBox>
#include <QSpinBox>
#include <QTreeView>

#include <algorithm>
#include <utility>

// What a scanner reads. Whoever holds it looks at the goods, and not at where the keyboard is. So keys that may be a
// code wait until the next one has not come as fast, and a code until its list is ready.

static constexpr int turnosDeRafaga = 3; ///< in the first ones Qt may still have to read what X has sent
static constexpr int avisosPorCodigo = 2;

/// Where people write in a cell, and Return would open it or press a button of the form around.
static bool SeEscribeEnCeldas(const QAbstractItemView* tabla)
{
    const QModelIndex actual = tabla->currentIndex();
    bool escrita = !actual.isValid();
    for (int i = 0; !escrita && tabla->editTriggers() && i < tabla->model()->columnCount(actual.parent()); ++i)
        escrita = actual.siblingAtColumn(i).flags() & Qt::ItemIsEditable;
    return escrita && !qobject_cast<const QTreeView*>(tabla) && !qobject_cast<const QListView*>(tabla);
}

void AplicacionEnOrden::SeAnadeEn(QWidget* lista)
{
    if (AplicacionEnOrden* aplicacion = Get()) {
        aplicacion->m_listas.removeAll(lista);
        aplicacion->m_listas.append(lista);
    }
}

QWidget* AplicacionEnOrden::GetLista() const
{
    const QWidget* ventana = activeModalWidget() ? activeModalWidget() : activeWindow();
    const auto hallada = std::find_if(m_listas.rbegin(), m_listas.rend(), [ventana](const QPointer<QWidget>& lista) {
        return lista && lista->isVisible() && lista->isEnabled() && lista->window() == ventana;
    });
    return hallada == m_listas.rend() ? nullptr : hallada->data();
}

AplicacionEnOrden::EAdonde AplicacionEnOrden::GetAdonde() const
{
    const QWidget* conTeclado = focusWidget();
    if (GetLista()) {
        // Such as a serial number.
        const auto* linea = activePopupWidget() ? nullptr : qobject_cast<const QLineEdit*>(conTeclado);
        return linea && !linea->isReadOnly() && linea->text().isEmpty() ? AlTeclado : ALaLista;
    }
    const bool pulsa = qobject_cast<const QAbstractButton*>(conTeclado) ||
                       qobject_cast<const QMenu*>(activePopupWidget()) ||
                       qobject_cast<const QMessageBox*>(activeModalWidget());
    const auto* desplegable = qobject_cast<const QComboBox*>(conTeclado);
    const bool elige = (desplegable && !desplegable->isEditable()) || qobject_cast<const QSpinBox*>(conTeclado);
    const auto* tabla = qobject_cast<const QAbstractItemView*>(conTeclado);
    const bool lee = conTeclado && (conTeclado->property("readOnly").toBool() || (tabla && SeEscribeEnCeldas(tabla)));
    return pulsa || elige || lee ? ANadie : AlTeclado;
}

QWidget* AplicacionEnOrden::GetDialogoVisto(const SucesoX& tecla) const
{
    if (!m_cola.isEmpty() && m_cola.last().escrito == PorVer)
        return m_cola.last().donde;
    QWidget* dialogo = activeModalWidget();
    const auto aparicion = m_apariciones.constFind(dialogo);
    const bool visto = aparicion == m_apariciones.constEnd() || !tecla.hora ||
                       qint32(tecla.hora + m_desfase - aparicion->visible) >= 0;
    return visto ? dialogo : nullptr;
}

void AplicacionEnOrden::MiraSiLee(const SucesoX& tecla, bool sostenida)
{
    const bool quieta = m_cola.isEmpty() && m_reposo && EstaEnReposo();
    m_listas.removeAll(nullptr);
    if (!m_rafaga.Sigue(tecla.hora)) // those before may still wait
        Decide(m_rafaga.EsLectura());
    if (sostenida || ((quieta || m_listas.isEmpty()) && GetAdonde() == AlTeclado))
        m_rafaga.AnadeTexto(tecla.hora);
    else
        m_rafaga.Anade(m_x->GetSimbolo(tecla), tecla.hora);
    if (!m_rafaga.PuedeSerLectura())
        Decide(false);
    m_desdeRafaga.start();
    m_turnosRafaga = 0;
}

void AplicacionEnOrden::Decide(bool leido)
{
    const auto porVer = [](const Pendiente& p) { return p.escrito == PorVer; };
    const auto primera = std::find_if(m_cola.begin(), m_cola.end(), porVer);
    // Who has clicked in the midst of it did not wait for its end.
    if (leido)
        std::stable_partition(primera, m_cola.end(), std::not_fn(porVer));
    for (auto p = primera; p != m_cola.end(); ++p)
        if (porVer(*p)) {
            p->escrito = leido ? PorLector : APersona;
            p->olvidado = p->olvidado && !leido;
        }
    m_rafaga.Termina();
}

bool AplicacionEnOrden::PreparaCodigo()
{
    if (m_cola.first().escrito == PorVer) {
        if (m_desdeRafaga.elapsed() < RafagaDeTeclas::msEntreTeclas || m_turnosRafaga < turnosDeRafaga)
            return false;
        Decide(m_rafaga.EsLectura());
    }
    const Pendiente& tecla = m_cola.first();
    if (tecla.escrito != PorLector || !tecla.suceso.EsPulsacion())
        return true;
    const QWidget* dialogo = activeModalWidget();
    if (dialogo && dialogo != tecla.donde) {
        ApartaCodigos();
        return false;
    }
    if (tecla.acaba && m_dado.isEmpty()) { // some scanners send two, or Shift
        m_cola.removeFirst();
        return false;
    }
    const EAdonde adonde = m_dado.isEmpty() ? GetAdonde() : AlTeclado;
    QWidget* lista = adonde == ALaLista ? GetLista() : nullptr;
    auto* recibe = dynamic_cast<RecibeCodigos*>(lista);
    if (adonde == AlTeclado || (recibe && m_avisos && recibe->EsperaCodigo()))
        return true;
    if (recibe && m_avisos < avisosPorCodigo) {
        ++m_avisos;
        const auto prepara = [recibe] {
            while (activePopupWidget() && activePopupWidget()->close()) {
            }
            recibe->PreparaCodigo();
        };
        QMetaObject::invokeMethod(lista, prepara, Qt::QueuedConnection);
        EmpiezaTrabajo();
        return false;
    }
    beep();
    const auto fin = std::find_if(m_cola.begin(), m_cola.end(), [](const Pendiente& p) { return p.acaba; });
    m_cola.erase(m_cola.begin(), fin == m_cola.end() ? fin : fin + 1);
    m_avisos = 0;
    return false;
}

void AplicacionEnOrden::AnotaDado(const Pendiente& tecla)
{
    if (tecla.escrito != PorLector || !tecla.suceso.EsPulsacion())
        return;
    m_avisos = 0;
    m_dado.append(tecla);
    if (tecla.acaba)
        m_dado.clear();
}

void AplicacionEnOrden::ApartaCodigos()
{
    const QWidget* dialogo = activeModalWidget();
    m_apartados += std::exchange(m_dado, {}); // one that is half written is written again
    for (int i = 0; i < m_cola.size();)
        if (m_cola.at(i).escrito == PorLector && m_cola.at(i).donde != dialogo)
            m_apartados.append(m_cola.takeAt(i));
        else
            ++i;
}

void AplicacionEnOrden::RecuperaCodigos()
{
    const QWidget* dialogo = activeModalWidget();
    if (m_apartados.isEmpty() || m_enviado || (dialogo && dialogo != m_apartados.first().donde))
        return;
    m_cola = std::exchange(m_apartados, {}) + m_cola;
}
