/*
 * Keeps records in the right panel when the panels stand for values and the list or a record
 * changes. A change goes through PideReparto, which sets m_porRepartir and starts a timer, to
 * Reparte. That splits the list again, matches the groups with the panels there are, lets
 * PonFichas update each view, adds panels for new groups and hides the empty ones. The views are
 * kept, so a panel in which somebody works can refuse, and the distribution then stays pending.
 * LeeCodigo and PreparaNueva serve the other direction: a new record gets the values of its panel.
 */
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"

#include "clientgui/lists/containers/ZCGraphicsView.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/TablaEstructura.h"
#include "core/values/Lectura.h"

#include <QApplication>
#include <QElapsedTimer>

#include <algorithm>

// What belongs into which panel

QVector<int> ZCPVControlMultiPanel::GetCamposPropios() const
{
    // The value may be one of its master, to which the field of the record itself leads.
    const QString campo = GetFormulaCampoMultipanel(GetLista()->m_pMOMain).GetTexto().mid(1).section('.', 0, 0);
    const ZCDisenoTabla& diseno = GetLista()->GetFicha()->GetRegistro()->GetDiseno();
    const int i = diseno.PosicionCampo(ZCIdentificadorPrimario(campo));
    // The fields above it come first, then the field itself. LeeCodigo and PreparaNueva both rely
    // on this order.
    return i < 0 ? QVector<int>() : diseno.GetCampo(i).ascendientes + QVector<int>{i};
}

// The key is read from the first record, which stands for the group. It stays empty for a code of
// fewer than two parts, and callers then compare or show the value.
QStringList ZCPVControlMultiPanel::LeeClave(const ZCTabladir& fichas)
{
    QStringList clave;
    const QStringList caminos =
        GetCaminosDelCodigo(GetLista()->GetTabla(), GetFormulaCampoMultipanel(GetLista()->m_pMOMain).GetTexto().mid(1));
    if (!EsPorValores() || caminos.size() < 2 || !fichas.count() || !GetLista()->LeerFicha(fichas.at(0)))
        return clave;
    for (const QString& camino : caminos) {
        ZCDato parte;
        GetLista()->GetCampo(camino, parte);
        clave.append(parte.GetTexto());
    }
    return clave;
}

QVector<QByteArray> ZCPVControlMultiPanel::LeeCodigo(const ZCTabladir& fichas)
{
    QVector<QByteArray> codigo;
    if (!fichas.count() || !GetLista()->LeerFicha(fichas.at(0)))
        return codigo;
    for (const int i : GetCamposPropios()) {
        codigo.append(QByteArray());
        GetLista()->GetFicha()->GetRegistro()->GetCampoBuffer(i, codigo.last());
    }
    return codigo;
}

// Writes the values of the panel into a new record of the same table, so that it belongs where it
// was added. The masters are checked after the loop, when the fields are complete.
void ZCPVControlMultiPanel::PreparaNueva(ZCFicha& ficha, const ZCPVControl* hija)
{
    const int n = LocalizarPVCPanel(hija);
    if (n < 0 || m_paneles[size_t(n)].codigo.isEmpty() || ficha.GetTabla() != GetLista()->GetTabla())
        return;
    const QVector<QByteArray>& codigo = m_paneles[size_t(n)].codigo;
    for (int i = 0; i < codigo.size(); ++i)
        ficha.GetRegistro()->SetCampoFromBuffer(GetCamposPropios().at(i), codigo.at(i));
    ficha.CheckAllFichasMaestros();
}

void ZCPVControlMultiPanel::AnotaAnadida(const ZCMapObjeto* tabla, zdir n)
{
    if (GetPVCPanelActivo() && tabla == GetLista()->GetTabla()) {
        GetLista()->AddDir(n);
        // By values the next Reparte finds the panel; otherwise PideReparto starts nothing, so the
        // record is added to the active panel here.
        if (!EsPorValores())
            m_paneles[size_t(m_activo)].fichas.Add(n);
        m_sigue = n;
        PideReparto();
    }
    ZCPVControlLista::AnotaAnadida(tabla, n);
}

void ZCPVControlMultiPanel::FilaPuesta(int)
{
    if (EsPorValores() && !m_paneles.empty())
        PideReparto();
    else
        ResetModel();
}

void ZCPVControlMultiPanel::Renueva(const ZCTabladir& lista)
{
    if (!EsPorValores() || m_paneles.empty())
        return ZCPVControlLista::Renueva(lista);
    GetLista()->Recoloca([&lista](ZCTabladir& suya) { suya = lista; });
    PideReparto();
}

// A delayed request does not put off one that already waits, while one with 0 restarts the timer
// and runs it at the next turn of the event loop.
void ZCPVControlMultiPanel::PideReparto(int ms)
{
    m_porRepartir = EsPorValores();
    if (m_porRepartir && !(ms && m_reparte.isActive()))
        m_reparte.start(ms);
}

bool ZCPVControlMultiPanel::SeEscribe() const
{
    const QList<QPointer<ZCPVControl>> vistas = GetVistas();
    return std::any_of(vistas.cbegin(), vistas.cend(),
                       [](const ZCPVControl* panel) { return panel->SeTrabajaDentro(); });
}

static ZCTabladir Resta(const ZCTabladir& lista, const std::initializer_list<ZCTabladir>& otras)
{
    QVector<quint32> quedan;
    for (const quint32 n : lista.GetDirs())
        if (std::none_of(otras.begin(), otras.end(), [n](const ZCTabladir& otra) { return otra.Contiene(n); }))
            quedan.append(n);
    ZCTabladir resto;
    resto.SetDirs(quedan);
    return resto;
}

// Gives panel n its new records and changes its view only by the difference. If the panel had 1,
// 2, 3, a filter hides 3 and the new group is 2, 3, 4, then 4 is added and 1 removed. False means
// that somebody works there; panel.fichas then stays as it was, so the next try finds the same
// difference.
bool ZCPVControlMultiPanel::PonFichas(int n, const ZCTabladir& fichas)
{
    Panel& panel = m_paneles[size_t(n)];
    auto* lista = qobject_cast<ZCPVControlLista*>(GetPVCPanel(n));
    const ZCTabladir mostradas = lista ? lista->GetLista()->GetTabladir() : ZCTabladir();
    // What a filter of the panel hides was there before.
    const ZCTabladir vienen = Resta(fichas, {panel.fichas, mostradas}), sobran = Resta(mostradas, {fichas});
    if (lista && (vienen.count() || sobran.count()) && lista->SeTrabaja())
        return false;
    panel.fichas = fichas;
    if (lista && sobran.count())
        lista->RemoveTabladir(sobran);
    if (lista && vienen.count())
        lista->AddTabladir(vienen);
    return true;
}

void ZCPVControlMultiPanel::Reparte()
{
    constexpr int ms = 500, descanso = 4;
    if (!m_porRepartir || !EsPorValores())
        return;
    // One of the panels may have opened it, and work on its list.
    if (QApplication::activeModalWidget()) {
        m_reparte.start(ms);
        return;
    }
    QList<ZCTabladir> listas;
    QList<ZCDato> valores;
    // Cleared before the split, so that a request made meanwhile is not lost.
    m_porRepartir = false;
    const Lectura lectura;
    QList<QStringList> claves;
    QElapsedTimer reloj;
    reloj.start();
    const bool partidas = Puerta([&] {
        Parte(listas, valores, true);
        for (const ZCTabladir& fichas : qAsConst(listas))
            claves.append(LeeClave(fichas));
    });
    m_msEntreRepartos = qMax(ms, int(reloj.elapsed()) * descanso);
    // Panels stay as they are after an incomplete read; no groups from a list with records counts
    // as one.
    if (!partidas || !lectura.Completa() || lectura.Abandonada() ||
        (listas.isEmpty() && GetLista()->GetTabladir().count()))
        return;
    const auto esDe = [&](int k, const Panel& panel) {
        const ZCDato& valor = valores.at(k);
        return claves.at(k).isEmpty()
                   ? valor == panel.valor || (valor.GetTexto().isEmpty() && panel.valor.GetTexto().isEmpty())
                   : claves.at(k) == panel.clave;
    };
    const int habia = GetNumeroPaneles();
    bool todas = true;
    for (int i = 0; i < habia && i < GetNumeroPaneles(); ++i) {
        int k = 0;
        while (k < listas.size() && !esDe(k, m_paneles[size_t(i)]))
            ++k;
        const bool tiene = k < listas.size();
        // PonFichas stands first so that it runs for each panel, even after another has refused.
        todas = PonFichas(i, tiene ? listas.at(k) : ZCTabladir()) && todas;
        if (tiene) {
            // What remains in the three lists after the loop are groups without a panel.
            valores.removeAt(k);
            listas.removeAt(k);
            claves.removeAt(k);
        }
    }
    for (int i = 0; i < listas.size(); ++i) {
        CreaPanelDeValor(valores.at(i), listas.at(i));
        Coloca(m_paneles.back());
    }
    if (!todas) {
        m_porRepartir = true; // with the next refresh, or as soon as he has left
        CuandoNadieTrabaje(
            "reparte", [this] { Reparte(); }, true);
    }
    MuestraLosQueTienen();
    // Taken once: a later distribution does not jump to the same record again.
    const zdir sigue = std::exchange(m_sigue, 0);
    const int suyo = sigue ? GetPanelDe(sigue) : -1;
    if (suyo < 0 || suyo == m_activo)
        return;
    ActivaYMuestra(suyo);
    if (GetVistaDeMarcas())
        GetVistaDeMarcas()->SelectDir(sigue);
}

void ZCPVControlMultiPanel::MuestraLosQueTienen()
{
    if (!EsPorValores())
        return;
    // The active panel stays in sight even when its last record has moved away.
    for (int i = 0; i < GetNumeroPaneles(); ++i)
        m_paneles[size_t(i)].item->setVisible(i == m_activo || m_paneles[size_t(i)].fichas.count());
    AjustaSizeEscena();
    m_llena.start(0);
}

int ZCPVControlMultiPanel::GetPanelDe(zdir n) const
{
    const auto suyo = std::find_if(m_paneles.cbegin(), m_paneles.cend(),
                                   [n](const Panel& panel) { return panel.fichas.Contiene(n); });
    return suyo == m_paneles.cend() ? -1 : int(suyo - m_paneles.cbegin());
}
