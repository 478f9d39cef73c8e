/*
 * Opens a grid of the solution in a bare window, with a client processor that feeds it a list of
 * records, and gives tests the means to read its cells and to answer its question. Abre has to run
 * before the methods that read cells, since it sets m_rejilla and m_tabla, and a further call
 * replaces the window. Records for the tests are written through m_otro, apart from the client
 * that shows them.
 */
#pragma once

#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Rejilla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/BancoVistas.h"

#include <QAbstractButton>
#include <QMessageBox>
#include <QTimer>
#include <QVBoxLayout>
#include <QtTest>

/// For tests of grids: one at a time.
class BancoRejillas : protected BancoVistas
{
protected:
    // The window goes first, while the client whose record its processor works with is still
    // there.
    void Termina()
    {
        m_ventana.reset();
        BancoVistas::Termina();
    }

    /// All records of a table's index in a grid of the solution.
    void Abre(const char* rejilla, const char* tabla, const char* indice)
    {
        ZCTabladir lista;
        for (Ficha& ficha : m_otro->Lee(tabla, indice))
            lista.Add(ficha.GetRegistro().GetDir());
        Abre(rejilla, tabla, lista);
    }
    // Assigning the new window destroys the one before, and its grid with it. A check that fails
    // returns only from here, and the calling test runs on.
    void Abre(const char* rejilla, const char* tabla, const ZCTabladir& lista)
    {
        m_ventana = std::make_unique<QWidget>();
        ZCIdentificadorRef id;
        id.Componer("ribera.zca", ZCIdentificadorPrimario(rejilla));
        // release() gives up the ownership of the record, so nothing here deletes it.
        auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(tabla).release());
        // The processor gets its grid and its records before the control is initialised with it.
        procesador->InitObjetoMain(GetEstibador()->GetObjeto(moRejilla, id));
        procesador->SetTabladir(lista);
        m_rejilla = new ZCPVControlRejilla(m_ventana.get());
        QVERIFY(m_rejilla->InitProcesador(procesador));
        m_tabla = m_rejilla->findChild<ZCMapRejillaTableView*>();
        auto* colocado = new QVBoxLayout(m_ventana.get());
        colocado->addWidget(m_rejilla);
        colocado->setContentsMargins(0, 0, 0, 0);
        m_ventana->resize(900, 460);
        m_ventana->show();
        QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
        m_tabla->setFocus();
    }
    QString Texto(int fila, int columna) const { return m_tabla->model()->index(fila, columna).data().toString(); }
    QStringList Textos(int fila) const
    {
        QStringList textos;
        for (int i = 0; i < m_tabla->model()->columnCount(); ++i)
            textos << Texto(fila, i);
        return textos;
    }
    /// Nothing in sight is on its way any more.
    bool EstaCompleta() const
    {
        // Painting the table makes it ask for the cells in sight.
        m_tabla->grab();
        for (int fila = m_tabla->rowAt(0); fila >= 0 && fila <= m_tabla->rowAt(m_tabla->viewport()->height() - 1);
             ++fila)
            if (Textos(fila).contains(QStringLiteral("...")))
                return false;
        return true;
    }
    /// To the question whether what is typed in a row may go.
    void RespondeNo()
    {
        // To be called before the question comes up, because a modal box holds up its caller. The
        // timer still fires in the event loop of the box, looks every 5 ms and presses No. It goes
        // on for later questions until m_pregunta is replaced or destroyed.
        m_pregunta = std::make_unique<QTimer>();
        QObject::connect(m_pregunta.get(), &QTimer::timeout, [] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
                pregunta->button(QMessageBox::No)->click();
        });
        m_pregunta->start(5);
    }
    /// One that can still be changed, with a line for each of these articles. Its code.
    QString NuevaFactura(const QStringList& articulos, ZCTabladir& lineas)
    {
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
        // Added before its lines, which refer to it by its ID.
        m_otro->Agrega(factura);
        // Whatever the caller had in the list is dropped. On return it holds the new lines in the
        // order of the articles, and none if there were no articles.
        lineas = ZCTabladir();
        for (const QString& articulo : articulos) {
            Ficha linea = m_otro->Nueva("LINEAS");
            linea.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", articulo).Pon("CONCEPTO", "Como siempre");
            linea.Pon("CANTIDAD", 2).Pon("PRECIO", ZCDecimal("10.5"));
            m_otro->Agrega(linea);
            lineas.Add(linea.GetRegistro().GetDir());
        }
        // One confirmation for the invoice and all its lines.
        m_otro->Confirma();
        return factura.Texto("ID");
    }

    std::unique_ptr<QWidget> m_ventana;
    QPointer<ZCPVControlRejilla> m_rejilla;
    // Lives inside m_rejilla. Unlike that pointer it does not turn null when the window goes, so
    // it is valid only until the next Abre or Termina.
    ZCMapRejillaTableView* m_tabla = nullptr;
    std::unique_ptr<QTimer> m_pregunta;
};
