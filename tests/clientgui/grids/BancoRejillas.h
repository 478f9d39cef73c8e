#pragma once

#include "basegui/drawing/ZCEstilo.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Rejilla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractButton>
#include <QMessageBox>
#include <QTimer>
#include <QVBoxLayout>
#include <QtTest>

/// For tests of grids: a server, a client that works with it, somebody else who does, and one grid at a time.
class BancoRejillas
{
protected:
    /// `prueba` gets the messages in its slot onMensaje(QString, int). The reason when it cannot be.
    QString Arranca(QObject* prueba)
    {
        qApp->setStyle(new ZCEstilo);
        QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
        QString motivo;
        try {
            m_ribera = std::make_unique<ClienteRibera>();
            m_cliente = m_ribera->Entra(&motivo);
            m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
        } catch (const Aviso& aviso) {
            motivo = aviso.texto;
        }
        ZCGestorMensajes* mensajes = GetGestorMensajes();
        mensajes->Init(ZCGestorMensajes::Salida1, QString());
        mensajes->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, prueba,
                                SLOT(onMensaje(QString, int)));
        return m_cliente ? QString() : motivo;
    }
    void Termina()
    {
        m_ventana.reset();
        m_otro.reset();
        m_cliente.reset();
    }

    /// All records of a table's index in a grid of the solution.
    void Abre(const char* rejilla, const char* tabla, const char* indice)
    {
        ZCTabladir lista;
        for (Ficha& ficha : m_otro->Lee(tabla, indice))
            lista.Add(ficha.GetRegistro().GetDir());
        Abre(rejilla, tabla, lista);
    }
    void Abre(const char* rejilla, const char* tabla, const ZCTabladir& lista)
    {
        m_ventana = std::make_unique<QWidget>();
        ZCIdentificadorRef id;
        id.Componer("ribera.zca", ZCIdentificadorPrimario(rejilla));
        auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(tabla).release());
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
        m_pregunta = std::make_unique<QTimer>();
        QObject::connect(m_pregunta.get(), &QTimer::timeout, [] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
                pregunta->button(QMessageBox::No)->click();
        });
        m_pregunta->start(5);
    }
    /// Into the folder that FOTOS names, once the window has settled.
    static void Foto(QWidget* widget, const QString& nombre)
    {
        if (qEnvironmentVariableIsEmpty("FOTOS"))
            return;
        QTest::qWait(600);
        widget->grab().save(qEnvironmentVariable("FOTOS") + '/' + nombre + ".png");
    }

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<Sesion> m_otro;
    std::unique_ptr<QWidget> m_ventana;
    QPointer<ZCPVControlRejilla> m_rejilla;
    ZCMapRejillaTableView* m_tabla = nullptr;
    QStringList m_mensajes;
    std::unique_ptr<QTimer> m_pregunta;
};
