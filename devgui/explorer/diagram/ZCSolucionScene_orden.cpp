/*
 * Turns a list of boxes into cards standing in rows. The boxes are split into groups, each group
 * is given levels and an order, and then its cards are created and placed, with posicion carrying
 * the left edge on to the next group. The level is stored in the box itself: OrdenarCajas() writes
 * it, and the placing steps start a new row wherever it changes from one box to the next. They
 * therefore need a list that is already sorted by level.
 */
#include "core/model/ZCMapCaja.h"
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"

#include <QTextDocument>

#include <algorithm>

// Where the cards stand: boxes that inheritance connects are a group, in it heirs stand in rows above what they
// inherit, and within the rows near those that they are connected with.

constexpr double margenDiagrama = 8;

// Grows a group from the first box left by adding what is linked to a member, in either direction,
// until a pass finds nothing new. With A, C, B where A and C both inherit B, the first pass adds B
// to A, the second finds C through B, and one group A, B, C results. A box without links becomes a
// group of its own.
void ZCSolucionScene::PartirCajasEnGrupos(const QList<ZCMapCaja*>& cajas, QList<QList<ZCMapCaja*>>& grupos) const
{
    grupos.clear();
    // Redundant inheritances do not count as links here.
    const auto enlaza = [this](const ZCMapCaja* a, const ZCMapCaja* b) {
        const int i = a->GetIndexCajaHeredada(b->GetIdentificador());
        return i >= 0 && !EsHerenciaRedundante(a, i);
    };
    QList<ZCMapCaja*> quedan = cajas;
    while (!quedan.isEmpty()) {
        QList<ZCMapCaja*> grupo{quedan.takeFirst()};
        int vistas = 0; // members with which all that is left was compared
        while (vistas < grupo.size()) {
            // Taken before the pass: a member added during it was not compared with the boxes
            // skipped earlier, so it has to be looked at again in the next pass.
            const int hasta = grupo.size();
            for (int i = 0; i < quedan.size();) {
                ZCMapCaja* caja = quedan.at(i);
                const bool suya = std::any_of(grupo.begin() + vistas, grupo.end(), [&](const ZCMapCaja* miembro) {
                    return enlaza(miembro, caja) || enlaza(caja, miembro);
                });
                if (suya)
                    grupo.append(quedan.takeAt(i));
                else
                    ++i;
            }
            vistas = hasta;
        }
        grupos.append(grupo);
    }
}

namespace {

/// The rows of a group while their boxes change places. Each box knows its neighbours, and where they stand now.
class FilasDelGrupo
{
public:
    // Works on the caller's list by reference, so exchanges reorder that list directly. Places are
    // numbered here once, which is why the list must be sorted by level beforehand.
    FilasDelGrupo(QList<ZCMapCaja*>& grupo, int hueco) : m_grupo(grupo), m_hueco(hueco)
    {
        for (int i = 0; i < grupo.size(); ++i)
            m_lugar.insert(grupo.at(i), i);
    }

    // The two directions are filtered differently: heirs count from any row above but not through
    // redundant links, while inherited boxes count only from the row directly beneath, redundant
    // or not.
    void Enlaza(const ZCMapCaja* heredera, const ZCMapCaja* heredada, bool redundante)
    {
        if (!redundante)
            m_herederas[heredada].append(heredera);
        if (heredera->GetNivelDiagrama() == heredada->GetNivelDiagrama() + 1)
            m_padres[heredera].append(heredada);
    }

    void PorHerederas()
    {
        Ordena([this](const ZCMapCaja* caja) { return Media(m_herederas.value(caja), 0); });
    }
    void PorPadres(bool primera)
    {
        Ordena([this, primera](const ZCMapCaja* caja) { return Media(m_padres.value(caja), primera ? 8 : 0); });
    }

private:
    // Mean place of the neighbours, counted along the whole group and not within a row. With a gap
    // of 100, neighbours at places 2 and 5 and porCada 8 the weight is 350 + 16 = 366. Without
    // neighbours it is 0, which draws a box to the left.
    double Media(const QList<const ZCMapCaja*>& vecinas, int porCada) const
    {
        double suma = 0;
        for (const ZCMapCaja* vecina : vecinas)
            suma += m_lugar.value(vecina) * m_hueco;
        return vecinas.isEmpty() ? 0 : suma / vecinas.size() + porCada * vecinas.size();
    }

    /// Each exchange moves what other rows are ordered by: neighbours change places until all are content.
    template<class F>
    void Ordena(F peso)
    {
        // Weights are computed afresh at each comparison, so m_lugar has to follow every exchange
        // at once. Only boxes of the same level change places, which keeps the rows intact, and
        // equal weights stay as they are, or the loop would not end.
        for (bool cambio = true; cambio;) {
            cambio = false;
            for (int i = 1; i < m_grupo.size(); ++i) {
                ZCMapCaja* izquierda = m_grupo.at(i - 1);
                ZCMapCaja* derecha = m_grupo.at(i);
                if (izquierda->GetNivelDiagrama() != derecha->GetNivelDiagrama() || !(peso(izquierda) > peso(derecha)))
                    continue;
                m_grupo.swapItemsAt(i - 1, i);
                m_lugar[derecha] = i - 1;
                m_lugar[izquierda] = i;
                cambio = true;
            }
        }
    }

    QList<ZCMapCaja*>& m_grupo;
    const int m_hueco;
    QHash<const ZCMapCaja*, int> m_lugar;
    QHash<const ZCMapCaja*, QList<const ZCMapCaja*>> m_herederas, m_padres;
};

} // namespace

// The level is the longest way down through inherited boxes. If A inherits B and C, and B inherits
// C, then C gets 0, B gets 1 and A gets 2, although A also inherits C directly.
void ZCSolucionScene::OrdenarCajas(QList<ZCMapCaja*>& grupo) const
{
    // Levels remain in the boxes from an earlier layout, and the loop below can only raise them.
    for (ZCMapCaja* caja : qAsConst(grupo))
        caja->SetNivelDiagrama(0);
    // In a circle nobody stands above the others.
    const auto getHeredada = [this](const ZCMapCaja* caja, const QString& id) {
        const ZCMapCaja* heredada = GetCaja(id);
        return heredada && heredada != caja && !HeredasDeLaCaja_Recursivo(heredada, caja) ? heredada : nullptr;
    };
    // Repeated because raising one box may require its heirs to rise too. It ends since
    // getHeredada() leaves out circles.
    for (bool cambio = true; cambio;) {
        cambio = false;
        for (ZCMapCaja* caja : qAsConst(grupo))
            for (const QString& id : caja->GetIDCajasHeredadas()) {
                const ZCMapCaja* heredada = getHeredada(caja, id);
                if (heredada && heredada->GetNivelDiagrama() + 1 > caja->GetNivelDiagrama()) {
                    caja->SetNivelDiagrama(heredada->GetNivelDiagrama() + 1);
                    cambio = true;
                }
            }
    }
    // Highest level first, so the list begins with the top row. Being stable, the sort keeps the
    // given order within a row.
    std::stable_sort(grupo.begin(), grupo.end(), [](const ZCMapCaja* a, const ZCMapCaja* b) {
        return a->GetNivelDiagrama() > b->GetNivelDiagrama();
    });
    if (grupo.isEmpty())
        return;

    FilasDelGrupo filas(grupo, GetMedidas(SizeIcono).columna);
    // GetCaja() may find a box that is not in this group and so has no place in its rows.
    const QSet<const ZCMapCaja*> miembros(grupo.begin(), grupo.end());
    for (const ZCMapCaja* caja : qAsConst(grupo))
        for (int i = 0; i < caja->GetIDCajasHeredadas().size(); ++i) {
            const ZCMapCaja* heredada = getHeredada(caja, caja->GetIDCajasHeredadas().at(i));
            if (heredada && miembros.contains(heredada))
                filas.Enlaza(caja, heredada, EsHerenciaRedundante(caja, i));
        }
    filas.PorHerederas();
    // The first box has the highest level after the sort. A group with a single row gets no
    // further passes.
    const int niveles = grupo.first()->GetNivelDiagrama();
    for (int i = 0; i < niveles; ++i) {
        filas.PorPadres(i == 0);
        filas.PorHerederas();
    }
}

void ZCSolucionScene::ConstruyeEscena()
{
    // CentraCadaFila() centres on this width, so it must be set before cards are placed;
    // AjustaRectangulo() trims it at the end.
    setSceneRect(0, 0, 12000, 12000);
    if (Modo == SoloCompartidas) {
        ConstruyeSolucionesSharedDelServer(m_servidor);
    } else {
        QPointF posicion(margenDiagrama, margenDiagrama);
        QList<ZCSolucionProyectoNode*> nodos;
        ConstruyeEscena(m_cajas, posicion, false, nodos);
    }
    ResetAllEnlaces();
    AjustaRectangulo();
}

void ZCSolucionScene::AjustaRectangulo()
{
    setSceneRect(itemsBoundingRect().adjusted(-margenDiagrama, -margenDiagrama, margenDiagrama, margenDiagrama));
}

// Groups stand side by side with their tops in line, since only the x of posicion advances.
// Returns the area they cover, or a null rectangle without boxes.
QRectF ZCSolucionScene::ConstruyeEscena(const QList<ZCMapCaja*>& cajas, QPointF& posicion, bool shared,
                                        QList<ZCSolucionProyectoNode*>& nodos)
{
    QList<QList<ZCMapCaja*>> grupos;
    PartirCajasEnGrupos(cajas, grupos);
    QRectF ocupado;
    for (QList<ZCMapCaja*>& grupo : grupos) {
        OrdenarCajas(grupo);
        QList<ZCSolucionProyectoNode*> suyos;
        const QRectF rect = ConstruyeSubEscena(grupo, posicion, shared, suyos);
        ocupado = ocupado.isNull() ? rect : ocupado.united(rect);
        nodos += suyos;
    }
    return ocupado;
}

QRectF ZCSolucionScene::ConstruyeSubEscena(const QList<ZCMapCaja*>& grupo, QPointF& posicion, bool shared,
                                           QList<ZCSolucionProyectoNode*>& nodos)
{
    const Medidas& medidas = GetMedidas(SizeIcono);
    double x = 0, y = medidas.fila;
    for (int i = 0; i < grupo.size(); ++i) {
        ZCMapCaja* caja = grupo.at(i);
        auto* nodo = new ZCSolucionProyectoNode(caja, shared);
        addItem(nodo);
        nodos.append(nodo);
        const QRectF rect = nodo->boundingRect();
        if (i > 0 && caja->GetNivelDiagrama() != grupo.at(i - 1)->GetNivelDiagrama()) {
            x = 0;
            y += rect.height() + medidas.fila;
        }
        // Wide cards stand closer together.
        int hueco = medidas.columna;
        // With an icon of 32 and a column of 40, a card 80 wide exceeds 64 by 16 and gets a gap of
        // 24; one 120 wide would get -16 and is held at 8.
        if (rect.width() > medidas.icono + 32)
            hueco = qMax(8, int(medidas.columna - (rect.width() - (medidas.icono + 32))));
        x += rect.width() / 2 + hueco / 2;
        nodo->setPos(x, y);
        x += rect.width() / 2 + hueco / 2;
        // Tool tips read markup, comments hold none.
        const QString comentarios = shared ? caja->GetComentarios() : QString();
        nodo->setToolTip(Qt::mightBeRichText(comentarios) ? Qt::convertFromPlainText(comentarios) : comentarios);
    }
    CentraCadaFila(nodos);
    // Measured after the rows are centred, because this shift brings the corner of the finished
    // group to posicion.
    const QPointF avance = posicion - CalculaRectItems(nodos).topLeft();
    double derecha = 0;
    for (ZCSolucionProyectoNode* nodo : qAsConst(nodos)) {
        nodo->moveBy(avance.x(), avance.y());
        derecha = qMax(derecha, nodo->x() + nodo->boundingRect().width() / 2);
    }
    posicion.setX(derecha + (shared ? 0 : medidas.columna / 2));
    return CalculaRectItems(nodos);
}

void ZCSolucionScene::CentraCadaFila(const QList<ZCSolucionProyectoNode*>& nodos) const
{
    for (int i = 0; i < nodos.size();) {
        int fin = i;
        while (fin < nodos.size() &&
               nodos.at(fin)->GetCaja()->GetNivelDiagrama() == nodos.at(i)->GetCaja()->GetNivelDiagrama())
            ++fin;
        // Half of what the scene's width leaves beside the distance from the first card to the
        // last: 12000 with a distance of 200 gives a shift of 5900.
        const double avance = (sceneRect().width() - (nodos.at(fin - 1)->x() - nodos.at(i)->x())) / 2;
        for (; i < fin; ++i)
            nodos.at(i)->moveBy(avance, 0);
    }
}

QRectF ZCSolucionScene::CalculaRectItems(const QList<ZCSolucionProyectoNode*>& nodos)
{
    QRectF rect;
    for (const ZCSolucionProyectoNode* nodo : nodos)
        rect |= nodo->mapRectToScene(nodo->boundingRect());
    return rect;
}
