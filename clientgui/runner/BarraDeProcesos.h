#pragma once

#include <QList>
#include <QObject>

class ZCMapObjeto;
class ZCProcesador;

/// The progress bar of the main window, in which the runs of the client show how far they are. The last one that came
/// is seen; when it goes, the bar is given back to who was there before. Runs may be in any thread.
class BarraDeProcesos : public QObject
{
public:
    static void Abre(ZCProcesador&, const ZCMapObjeto* proceso);
    static void Cierra(const ZCProcesador&);

private:
    /// What is known of a run without touching it, since it may live in another thread.
    struct Barra
    {
        const void* procesador;
        const QObject* raiz;
        QString titulo;
        QString icono;
        int porcentaje;
    };

    BarraDeProcesos();
    static BarraDeProcesos& Unica();
    void Titula(const QString&);
    void Avanza(int);
    void Acaba(QObject* raiz);
    void Muestra() const;
    template<class F>
    void EnInterfaz(F f);

    QList<Barra> m_barras;
};
