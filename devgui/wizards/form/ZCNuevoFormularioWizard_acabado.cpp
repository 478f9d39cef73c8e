/*
 * Completes a generated form: it adds the buttons, fixes where blocks and controls go, sizes the
 * form, makes the layouts and sorts the controls. The methods share m_bloques, where the first
 * infos.size() entries are the field blocks and the buttons, if there are any, come last. Controls
 * are placed relative to their block until ColocaControles makes their positions absolute. The
 * buttons therefore have to be made before it, because they can push the blocks aside, and
 * CreaLayouts after it, because EligeLayout needs m_tamano. OrdenaControles works on whatever
 * controls the form has by then, so it belongs at the end.
 */
#include "devgui/wizards/form/GeneradorFormulario.h"

#include <QFontMetrics>

#include <algorithm>

void GeneradorFormulario::CreaBotones(const QList<InfoBotones>& botones)
{
    if (botones.isEmpty())
        return;
    // All buttons get the width of the longest text plus 10. A longest text of 60 gives 70, and 34
    // is the least.
    const QFontMetrics letra{QFont()};
    int ancho = 24;
    for (const InfoBotones& info : botones)
        if (!info.szTexto.isEmpty())
            ancho = qMax(ancho, letra.size(Qt::TextSingleLine, info.szTexto).width());
    ancho += 10;

    const bool columna = posicionBotones == 1 || posicionBotones == 2;
    Bloque bloque;
    QSize ocupado;
    QPoint punto;
    for (const InfoBotones& info : botones) {
        ZCMapObjeto* boton = formulario->NewObjeto(moControl);
        boton->SetIdentificadorOnly(ZCIdentificadorPrimario("BTN"), true);
        boton->SetNombres(ZCStringsMapIdiomas(info.szTexto));
        SetTipoControl(boton, ctBoton);
        // Only the height of the hint is used. If none is given the -1 stays, and the button is 25
        // high.
        QSize natural(-1, -1);
        GetSizeHintControl(boton, natural);
        const QRect lugar(punto, QSize(ancho, qMax(natural.height(), 25)));
        SetRectControl(boton, lugar);
        SetComandoControl(boton, EMIComandosControl(info.nComando));
        bloque.controles.append(boton);
        // Measured before the point moves on, so the gap after the last button does not count. Two
        // buttons of 70 by 25 in a row take 140 plus one gap by 25.
        ocupado = ocupado.expandedTo({punto.x() + lugar.width(), punto.y() + lugar.height()});
        if (columna)
            punto.ry() += lugar.height() + hueco;
        else
            punto.rx() += ancho + hueco;
    }
    // ColocaBotones writes the final place into the last block, so this one has to be in the list
    // by then.
    m_bloques.append(bloque);
    ColocaBotones(ocupado);
}

// Below or to the right, the buttons go past the block that reaches furthest. To the left or
// above, they stay at the edge and every block is moved to make room.
void GeneradorFormulario::ColocaBotones(const QSize& tamano)
{
    QPoint p;
    // Called once per block, and qMax lets the widest decide: blocks that reach to 200 and 300 put
    // buttons 100 wide at (300 - 100) / 2 = 100 when centred. As p starts at 0, buttons wider than
    // the blocks do not get a negative place. Justified buttons are placed like centred ones.
    const auto alineaH = [&](int derecha) {
        if (alineacionH == ahCentrado || alineacionH == ahJustificado)
            p.setX(qMax(p.x(), (derecha - tamano.width()) / 2));
        else if (alineacionH == ahDerecha)
            p.setX(qMax(p.x(), derecha - tamano.width()));
        else if (alineacionH == ahIzquierda)
            p.setX(hueco);
    };
    const auto alineaV = [&](int abajo) {
        if (alineacionV == avCentrado)
            p.setY(qMax(p.y(), (abajo - tamano.height()) / 2));
        else if (alineacionV == avAbajo)
            p.setY(qMax(p.y(), abajo - tamano.height()));
        else if (alineacionV == avArriba)
            p.setY(hueco);
    };
    for (int i = 0; i < infos.size(); ++i) {
        QRect& lugar = m_bloques[i].lugar;
        const int derecha = lugar.x() + lugar.width();
        const int abajo = lugar.y() + lugar.height();
        switch (posicionBotones) {
        case 0:
            p.setY(qMax(p.y(), abajo + hueco));
            alineaH(derecha);
            break;
        case 1:
            p.setX(qMax(p.x(), derecha + hueco));
            alineaV(abajo);
            break;
        case 2:
            p.setX(hueco);
            // Moves only x, so the lower edge taken above still holds for alineaV.
            lugar.translate(tamano.width() + hueco, 0);
            alineaV(abajo);
            break;
        default:
            p.setY(hueco);
            lugar.translate(0, tamano.height() + hueco);
            alineaH(derecha);
            break;
        }
    }
    m_bloques.last().lugar = QRect(p, tamano);
    if (!layouts)
        return;
    const bool columna = posicionBotones == 1 || posicionBotones == 2;
    // Set only when there are buttons and layouts are wanted. EligeLayout tells the cases apart by
    // this pointer.
    m_layoutBotones = CreaLayout(columna ? tlVertical : tlHorizontal, QRect(p, tamano), QStringLiteral("LAYOUT_BTNS"));
    if (columna)
        SetAlineamientoVerticalControl(m_layoutBotones, EMIAlineacionVerticalGeneric(alineacionV));
    else
        SetAlineamientoHorizontalControl(m_layoutBotones, EMIAlineacionHorizontalGeneric(alineacionH));
}

// Adds the origin of the block to each control, so a second run would move them all again.
void GeneradorFormulario::ColocaControles()
{
    QSize ocupado(0, 0);
    for (int i = 0; i < m_bloques.size(); ++i) {
        const QRect& lugar = m_bloques.at(i).lugar;
        // The block of the buttons has no entry in infos, hence the test of the index.
        const bool estira = i < infos.size() && infos.at(i).bEstirarControles;
        for (ZCMapObjeto* control : m_bloques.at(i).controles) {
            const QPoint dentro = GetRectControl(control).topLeft();
            if (estira && m_estirables.contains(control)) {
                // The control is widened up to the right edge of its block: at x 80 in a block 300
                // wide it gets 220.
                SetAnchoControl(control, lugar.width() - dentro.x());
                SetAnchoEnLayoutControl(control, layProporcional);
                SetAlineamientoHorizontalControl(control, ahIzquierda);
            }
            SetXControl(control, dentro.x() + lugar.x());
            SetYControl(control, dentro.y() + lugar.y());
        }
        ocupado = ocupado.expandedTo({lugar.x() + lugar.width(), lugar.y() + lugar.height()});
    }
    // A form without any content gets a fixed size, any other a gap to the right and below.
    m_tamano = ocupado.isEmpty() ? QSize(500, 300) : ocupado + QSize(hueco, hueco);
    SetAnchoFormulario(formulario, m_tamano.width());
    SetAltoFormulario(formulario, m_tamano.height());
}

void GeneradorFormulario::CreaLayouts()
{
    if (!layouts)
        return;
    for (int i = 0; i < infos.size(); ++i) {
        // Distribution 0 stacks its controls and the others use a grid. Block 1 of template 4 is
        // named LAYOUT4_1.
        ZCMapObjeto* layout = CreaLayout(infos.at(i).nDistribucion ? tlGrid : tlVertical, m_bloques.at(i).lugar,
                                         QStringLiteral("LAYOUT%1_%2").arg(plantilla).arg(i));
        if (!i)
            m_primerLayout = layout;
    }
    EligeLayout();
}

void GeneradorFormulario::EligeLayout()
{
    // Without a layout for the buttons, the form itself takes over the layout type of a single
    // block, or stacks several. With no blocks its type is left alone.
    if (!m_layoutBotones) {
        if (infos.size() > 1)
            SetTipoLayoutFormulario(formulario, tlVertical);
        else if (!infos.isEmpty())
            SetTipoLayoutFormulario(formulario, infos.first().nDistribucion ? tlGrid : tlVertical);
        return;
    }

    const QRect botones = GetRectControl(m_layoutBotones);
    // The second corner of a QRect belongs to it, hence the -1: a form 500 wide leaves 500 minus
    // two gaps.
    QRect resto(QPoint(hueco, hueco), QPoint(m_tamano.width() - hueco - 1, m_tamano.height() - hueco - 1));
    const bool columna = posicionBotones == 1 || posicionBotones == 2;
    SetTipoLayoutFormulario(formulario, columna ? tlHorizontal : tlVertical);
    switch (posicionBotones) {
    case 0: resto.setBottom(botones.y() - hueco); break;
    case 1: resto.setRight(botones.x() - hueco); break;
    case 2: resto.setLeft(botones.x() + botones.width() + hueco); break;
    default: return;
    }
    // A single block stands for itself, while several are wrapped in one more layout. The pointer
    // is null when there are no blocks, so it is tested below.
    ZCMapObjeto* bloques = m_primerLayout;
    if (infos.size() > 1)
        bloques = CreaLayout(tlVertical, resto.adjusted(-4, -4, 4, 4));
    if (bloques && posicionBotones == 1)
        SetAnchoEnLayoutControl(bloques, layProporcional);
    if (bloques && posicionBotones == 0)
        SetAltoEnLayoutControl(bloques, layProporcional);
}

// Layouts and group boxes go to the front, and the other controls keep their order behind them.
// The swaps then bring the outermost container forward: a layout around a group box around another
// layout ends up in just that order, whatever it was before.
void GeneradorFormulario::OrdenaControles()
{
    const ZCSublista* sublista = formulario->GetSublista(moControl);
    if (!sublista)
        return;
    struct Puesto
    {
        bool contiene;
        QRect lugar;
        ZCMapObjeto* control;
    };
    QVector<Puesto> orden;
    // The list is copied first, because MoverObjeto changes the order of the sublist that is being
    // read here.
    for (ZCMapObjeto* control : *sublista) {
        const EMITipoControl tipo = GetTipoControl(control);
        const Puesto puesto{tipo == ctLayout || tipo == ctCajaDeGrupo, GetRectControl(control), control};
        // Edit A, layout L1, edit B and layout L2 become L2, L1, A, B.
        orden.insert(puesto.contiene ? 0 : orden.size(), puesto);
    }
    // What contains others comes before them.
    for (int i = 0; i < orden.size(); ++i)
        for (int j = i + 1; j < orden.size(); ++j)
            if (orden.at(j).contiene && orden.at(j).lugar.contains(orden.at(i).lugar))
                std::swap(orden[i], orden[j]);
    for (int i = 0; i < orden.size(); ++i)
        formulario->MoverObjeto(orden.at(i).control, i);
}
