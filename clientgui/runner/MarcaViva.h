#pragma once

#include <QPointer>

/// Sets a mark of an object while something runs that may destroy it, such as a handler.
class MarcaViva
{
public:
    MarcaViva(QObject* dueno, bool& marca) : m_dueno(dueno), m_marca(marca), m_antes(marca) { marca = true; }
    ~MarcaViva()
    {
        if (m_dueno)
            m_marca = m_antes;
    }
    Q_DISABLE_COPY(MarcaViva)

private:
    const QPointer<QObject> m_dueno;
    bool& m_marca;
    const bool m_antes;
};
