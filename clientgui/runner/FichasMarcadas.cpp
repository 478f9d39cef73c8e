/*
 * Narrows a list to the records marked in its view, for commands that can work on many.
 * `CopiaMarcada` builds the reduced copy or gives null. `CopiaParaObjetos` always makes the full
 * copy first and asks the user to choose between both only when an object to launch changes
 * records. The caller owns what comes back.
 */
#include "clientgui/runner/FichasMarcadas.h"

#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/kinds/LoQueHace.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/values/SinPedir.h"

#include <QLocale>
#include <QMessageBox>
#include <QPushButton>

#include <algorithm>

std::unique_ptr<ZCProcesador> CopiaMarcada(ZCProcesador& origen)
{
    auto* vista = qobject_cast<ZCPVControl*>(origen.m_pPlano);
    // The marks count only when the view shows this very processor, not another inner one.
    auto* deLista = vista && vista->GetProcesadorInterno() == &origen ? dynamic_cast<VistaDeLista*>(vista) : nullptr;
    ZCTabladir marcadas;
    if (!deLista || !deLista->GetMultiSeleccion(marcadas) || marcadas.count() < 2)
        return nullptr;
    std::unique_ptr<ZCProcesador> copia = CopiaMostrada(origen);
    auto& lista = static_cast<ZCProcesadorLista&>(*copia);
    const zdir actual = lista.GetDirSeleccionado();
    QVector<quint32> dirs; // in the order shown
    // Walking the copy keeps its order and drops marks it does not hold: 7, 3, 9 shown with 3, 7,
    // 12 marked gives 7, 3.
    for (const quint32 dir : lista.GetTabladir().GetDirs())
        if (marcadas.Contiene(dir))
            dirs.append(dir);
    if (dirs.size() < 2)
        return nullptr;
    marcadas.SetDirs(dirs);
    lista.SetTabladir(marcadas);
    // Positions shift when the list is replaced, so the record number noted before is looked up
    // again.
    lista.SetPosicion(marcadas.LocalizarDir(actual));
    return copia;
}

std::unique_ptr<ZCProcesador> CopiaParaObjetos(ZCProcesador& origen, const QList<ZCIdentificadorTotal>& objetos)
{
    std::unique_ptr<ZCProcesador> todas = CopiaMostrada(origen);
    const bool cambian = !SinPedir::EnEsteHilo() &&
                         std::any_of(objetos.cbegin(), objetos.cend(),
                                     [](const ZCIdentificadorTotal& id) { return CambiaFichas(id.GetMapObjeto()); });
    std::unique_ptr<ZCProcesador> marcadas = cambian ? CopiaMarcada(origen) : nullptr;
    const auto cuantas = [](const std::unique_ptr<ZCProcesador>& lista) {
        return static_cast<const ZCProcesadorLista&>(*lista).GetTabladir().count();
    };
    // With every record marked both answers would mean the same, so nobody is asked.
    if (!marcadas || cuantas(marcadas) == cuantas(todas))
        return todas;
    const QString n = QLocale().toString(cuantas(marcadas)), m = QLocale().toString(cuantas(todas));
    // `objetos` has a first element here, since `cambian` needed one that changes records.
    QMessageBox pregunta(QMessageBox::Question, objetos.constFirst().GetMapObjeto()->GetNombre(),
                         ZCPVControl::tr("Hay %1 fichas marcadas, de %2. ¿Con cuáles se hace?").arg(n, m),
                         QMessageBox::Cancel, origen.m_pPlano);
    QPushButton* estas = pregunta.addButton(ZCPVControl::tr("Con las %1 marcadas").arg(n), QMessageBox::AcceptRole);
    const QAbstractButton* con = pregunta.addButton(ZCPVControl::tr("Con las %1").arg(m), QMessageBox::AcceptRole);
    pregunta.setDefaultButton(estas);
    pregunta.exec();
    // Cancelling matches neither button and gives null, which callers must not take for an empty
    // list.
    return pregunta.clickedButton() == estas ? std::move(marcadas)
           : pregunta.clickedButton() == con ? std::move(todas)
                                             : nullptr;
}
