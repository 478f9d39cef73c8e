#pragma once

#include "clientgui/lists/ZCPVControlLista.h"
#include "tests/clientgui/grids/BancoRejillas.h"

/// For tests of the other views of a list: any object of the solution over all records of a table's index, or over
/// none.
class BancoListas : protected BancoRejillas
{
protected:
    template<class T>
    T* Muestra(EMITipoMapObjeto tipo, const char* objeto, const char* tabla, const char* indice, bool selector = false)
    {
        m_ventana = std::make_unique<QWidget>();
        ZCIdentificadorRef id;
        id.Componer("ribera.zca", ZCIdentificadorPrimario(objeto));
        auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(tabla).release());
        procesador->InitObjetoMain(GetEstibador()->GetObjeto(tipo, id));
        ZCTabladir lista;
        for (Ficha& ficha : indice ? m_otro->Lee(tabla, indice) : QList<Ficha>())
            lista.Add(ficha.GetRegistro().GetDir());
        procesador->SetTabladir(lista);
        auto* vista = qobject_cast<T*>(ZCPVControl::CrearPVC(procesador, selector, nullptr, m_ventana.get()));
        if (!vista)
            return nullptr;
        auto* colocado = new QVBoxLayout(m_ventana.get());
        colocado->addWidget(vista);
        colocado->setContentsMargins(0, 0, 0, 0);
        m_ventana->resize(900, 460);
        m_ventana->show();
        if (QTest::qWaitForWindowActive(m_ventana.get()))
            vista->setFocus();
        return vista;
    }
    static QString Texto(const QModelIndex& indice) { return indice.data().toString(); }
    /// Of the record at a position of the list.
    QString Codigo(ZCPVControlLista* vista, int posicion)
    {
        QString codigo;
        ZCProcesadorListaClient& lista = *vista->GetLista();
        if (posicion >= 0 && posicion < vista->listSize() &&
            lista.LeerFicha(lista.GetTabladir().at(unsigned(posicion))))
            lista.GetClientFicha()->GetCampo(
                lista.GetClientFicha()->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("ID")),
                codigo);
        return codigo;
    }
};
